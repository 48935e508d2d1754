#include "engine/ui/TouchSystem.h"

#include <algorithm>
#include <utility>

#include "engine/core/Guard.h"
#include "engine/ui/TapArea.h"
#include "engine/ui/UiSystem.h"

namespace engine {
namespace {

// Calls `tell` for every component of the object that hears such events, until it is destroyed.
template <class Listener, class F>
void Tell(const Handle<SceneObject>& object, F&& tell) {
    for (std::size_t i = 0; object && i < object->Components().size(); ++i) {
        Component& component = *object->Components()[i];
        if (!component.IsActiveAndEnabled()) continue;
        if (auto* listener = dynamic_cast<Listener*>(&component)) Guard("touch", [&] { tell(*listener); });
    }
}

template <class Listener>
Listener* FirstOn(const SceneObject& object) {
    for (auto& component : object.Components()) {
        if (!component->IsActiveAndEnabled()) continue;
        if (auto* listener = dynamic_cast<Listener*>(component.get())) return listener;
    }
    return nullptr;
}

template <class Listener, class Node>
Node* NearestListener(Node* object) {
    while (object && !FirstOn<Listener>(*object)) object = object->Parent();
    return object;
}

}  // namespace

const TouchSystem::Finger* TouchSystem::Find(int id) const {
    for (const Finger& finger : _fingers) {
        if (finger.down && finger.id == id) return &finger;
    }
    return nullptr;
}

TouchSystem::Finger* TouchSystem::Find(int id) { return const_cast<Finger*>(std::as_const(*this).Find(id)); }

bool TouchSystem::IsPressed(int finger) const { return Find(finger); }

bool TouchSystem::IsOn(const SceneObject& object, const Finger& finger) {
    const SceneObject* at = finger.down && finger.hit ? finger.hit.Get() : nullptr;
    while (at && at != &object) at = at->Parent();
    return at;
}

bool TouchSystem::IsHeld(const SceneObject& object) const {
    return std::ranges::any_of(_fingers, [&](const Finger& finger) { return IsOn(object, finger); });
}

const SceneObject* TouchSystem::ListenerOf(const SceneObject* object) {
    return NearestListener<ITouchTarget>(object);
}

void TouchSystem::Press(int id, glm::vec2 position) {
    if (Find(id)) Release(id, position);
    Finger* free = nullptr;
    for (Finger& finger : _fingers) {
        if (!finger.down) free = &finger;
    }
    if (!free) return;
    SceneObject* hit = _system.Hit(position);
    const TouchEvent event{id, position, position, {0, 0}, ++_presses};
    *free = {true, id, true, true, event, hit, NearestListener<ITouchTarget>(hit), {}};
    const Handle<SceneObject> pressed = free->pressed;
    const Handle<SceneObject> draggable = NearestListener<IDragTarget>(hit);
    Tell<IDragTarget>(draggable, [&](IDragTarget& target) { target.OnDragPossible(event); });
    Tell<ITouchTarget>(pressed, [&](ITouchTarget& target) { target.OnTouchDown(event); });
}

void TouchSystem::Move(int id, glm::vec2 position) {
    Finger* finger = Find(id);
    if (!finger || position == finger->event.position) return;
    finger->event.delta = position - finger->event.position;
    finger->event.position = position;
    const TouchEvent event = finger->event;

    const Handle<SceneObject> pressed = finger->pressed;
    const bool inside = pressed && NearestListener<ITouchTarget>(_system.Hit(position)) == pressed.Get();
    if (inside != finger->inside) {
        finger->inside = inside;
        Tell<ITouchTarget>(pressed, [&](ITouchTarget& target) {
            inside ? target.OnTouchEnter(event) : target.OnTouchExit(event);
        });
    }
    if (!finger->down) return;
    if (finger->dragged) {
        const Handle<SceneObject> dragged = finger->dragged;
        Tell<IDragTarget>(dragged, [&](IDragTarget& target) { target.OnDrag(event); });
    } else if (glm::distance(event.position, event.pressPosition) >= DragThreshold) {
        BeginDrag(*finger);
    }
}

void TouchSystem::BeginDrag(Finger& finger) {
    TouchEvent event = finger.event;
    const glm::vec2 way = event.position - event.pressPosition;
    if (!finger.hit || !finger.hit->ActiveInHierarchy()) {
        // What it came down on has gone, as when a new room opens: the joystick may be held at once.
        SceneObject* below = _system.Hit(event.position);
        if (!below || !below->GetComponent<DragArea>()) return;
        finger.hit = below;
    }
    SceneObject* target = finger.hit.Get();
    while (target) {
        const auto* listener = FirstOn<IDragTarget>(*target);
        if (listener && listener->WantsDrag(way)) break;
        target = target->Parent();
    }
    if (!target) return;
    const Handle<SceneObject> dragged = target, pressed = finger.pressed;
    finger.dragged = dragged;
    if (pressed && pressed != dragged) {
        finger.clicks = false;
        finger.pressed = {};
        Tell<ITouchTarget>(pressed, [&](ITouchTarget& listener) { listener.OnTouchUp(event); });
    }
    event.delta = way;
    Tell<IDragTarget>(dragged, [&](IDragTarget& listener) { listener.OnBeginDrag(event); });
    Tell<IDragTarget>(dragged, [&](IDragTarget& listener) { listener.OnDrag(event); });
}

void TouchSystem::Release(int id, glm::vec2 position) {
    Move(id, position);
    if (Finger* finger = Find(id)) Lift(*finger, true);
}

void TouchSystem::Lift(Finger& finger, bool click) {
    const Finger was = finger;
    finger = {};
    Tell<IDragTarget>(was.dragged, [&](IDragTarget& target) { target.OnEndDrag(was.event); });
    Tell<ITouchTarget>(was.pressed, [&](ITouchTarget& target) { target.OnTouchUp(was.event); });
    if (!click || !was.clicks || !was.pressed) return;
    // Asked again: the release may have covered, moved or hidden it.
    if (NearestListener<ITouchTarget>(_system.Hit(was.event.position)) != was.pressed.Get()) return;
    Tell<ITouchTarget>(was.pressed, [&](ITouchTarget& target) { target.OnTap(was.event); });
}

void TouchSystem::Cancel(int id) {
    if (Finger* finger = Find(id)) Lift(*finger, false);
}

void TouchSystem::CancelOn(const SceneObject& object) {
    for (Finger& finger : _fingers) {
        if (IsOn(object, finger)) Lift(finger, false);
    }
}

}  // namespace engine
