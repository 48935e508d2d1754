/*
 * Turns the presses, moves and releases of several fingers into events for scene objects. Press
 * finds what lies under the finger and remembers it; Move reports entering, leaving and dragging;
 * Release ends with Lift, which may add a click. Listeners can change the scene or the fingers
 * while they are told, so events and handles are copied out of the finger beforehand and its state
 * is looked at again afterwards.
 */
#include "engine/ui/Pointer.h"

#include "engine/core/Guard.h"
#include "engine/ui/UiSystem.h"

namespace engine {
namespace {

// Calls `tell` for every component of the object that hears such events, until it is destroyed.
template <class Listener, class F>
void Tell(const Handle<SceneObject>& object, F&& tell) {
    // The handle and the count are checked anew in each round, as a listener may destroy the
    // object or add components.
    for (std::size_t i = 0; object && i < object->Components().size(); ++i) {
        Component& component = *object->Components()[i];
        if (!component.IsActiveAndEnabled()) continue;
        if (auto* listener = dynamic_cast<Listener*>(&component)) Guard("pointer", [&] { tell(*listener); });
    }
}

template <class Listener>
Listener* ListenerOf(const SceneObject& object) {
    for (auto& component : object.Components()) {
        if (!component->IsActiveAndEnabled()) continue;
        if (auto* listener = dynamic_cast<Listener*>(component.get())) return listener;
    }
    return nullptr;
}

template <class Listener>
SceneObject* NearestListener(SceneObject* object) {
    while (object && !ListenerOf<Listener>(*object)) object = object->Parent();
    return object;
}

}  // namespace

const Pointer::Finger* Pointer::Find(int id) const {
    for (const Finger& finger : _fingers) {
        // Slots of lifted fingers keep a default id, so the id alone proves nothing.
        if (finger.down && finger.id == id) return &finger;
    }
    return nullptr;
}

Pointer::Finger* Pointer::Find(int id) {
    // as_const picks the const overload; without it this would call itself without end.
    return const_cast<Finger*>(std::as_const(*this).Find(id));
}

bool Pointer::IsPressed(int finger) const {
    return Find(finger);
}

void Pointer::Press(int id, glm::vec2 position) {
    // A second press without a release first ends the old one, including its click.
    if (Find(id)) Release(id, position);
    Finger* free = nullptr;
    for (Finger& finger : _fingers) {
        if (!finger.down) free = &finger;
    }
    // With all slots taken the press is dropped, and later moves of this id find no finger.
    if (!free) return;
    SceneObject* hit = _system.Hit(position);
    *free = {true, id, true, true, {id, position, position, {0, 0}}, hit, NearestListener<IPointerTarget>(hit), {}};
    const PointerEvent event = free->event;
    const Handle<SceneObject> pressed = free->pressed;
    const Handle<SceneObject> draggable = NearestListener<IDragTarget>(hit);
    // Told before the press itself, and to the nearest drag target even if another one gets the
    // drag later.
    Tell<IDragTarget>(draggable, [&](IDragTarget& target) { target.OnDragPossible(event); });
    Tell<IPointerTarget>(pressed, [&](IPointerTarget& target) { target.OnPointerDown(event); });
}

void Pointer::Move(int id, glm::vec2 position) {
    Finger* finger = Find(id);
    if (!finger || position == finger->event.position) return;
    finger->event.delta = position - finger->event.position;
    finger->event.position = position;
    const PointerEvent event = finger->event;

    const Handle<SceneObject> pressed = finger->pressed;
    // The nearest target counts, not the hit object: over a label within a pressed button, the
    // finger is still inside the button. A destroyed target counts as left.
    const bool inside = pressed && NearestListener<IPointerTarget>(_system.Hit(position)) == pressed.Get();
    if (inside != finger->inside) {
        finger->inside = inside;
        Tell<IPointerTarget>(pressed, [&](IPointerTarget& target) {
            inside ? target.OnPointerEnter(event) : target.OnPointerExit(event);
        });
    }
    // A listener just told may have cancelled the finger.
    if (!finger->down) return;
    if (finger->dragged) {
        const Handle<SceneObject> dragged = finger->dragged;
        Tell<IDragTarget>(dragged, [&](IDragTarget& target) { target.OnDrag(event); });
    } else if (glm::distance(event.position, event.pressPosition) >= DragThreshold) {
        BeginDrag(*finger);
    }
}

// Climbs from the object that was hit to the first one whose listener wants this direction. If
// none does, nothing is stored, and the next move past the threshold asks again.
void Pointer::BeginDrag(Finger& finger) {
    PointerEvent event = finger.event;
    const glm::vec2 way = event.position - event.pressPosition;
    SceneObject* target = finger.hit.Get();
    while (target) {
        const auto* listener = ListenerOf<IDragTarget>(*target);
        if (listener && listener->WantsDrag(way)) break;
        target = target->Parent();
    }
    if (!target) return;
    const Handle<SceneObject> dragged = target, pressed = finger.pressed;
    // Stored before anyone is told, so that a cancel from within a listener still sends OnEndDrag.
    finger.dragged = dragged;
    // A drag by another object takes the press away: its target gets OnPointerUp now, and clearing
    // it keeps Lift from sending a second one. If both are the same object, a click stays
    // possible.
    if (pressed && pressed != dragged) {
        finger.clicks = false;
        finger.pressed = {};
        Tell<IPointerTarget>(pressed, [&](IPointerTarget& listener) { listener.OnPointerUp(event); });
    }
    // The first drag covers the whole way since the press, so that the distance up to the
    // threshold isn't lost.
    event.delta = way;
    Tell<IDragTarget>(dragged, [&](IDragTarget& listener) { listener.OnBeginDrag(event); });
    Tell<IDragTarget>(dragged, [&](IDragTarget& listener) { listener.OnDrag(event); });
}

void Pointer::Release(int id, glm::vec2 position) {
    // Brings the position, the drag and the inside state up to date first. Its listeners may lift
    // the finger, hence the new search.
    Move(id, position);
    if (Finger* finger = Find(id)) Lift(*finger, true);
}

void Pointer::Lift(Finger& finger, bool click) {
    const Finger was = finger;
    // Freed before the listeners hear of it, so that a press or cancel from them doesn't meet the
    // old state.
    finger = {};
    Tell<IDragTarget>(was.dragged, [&](IDragTarget& target) { target.OnEndDrag(was.event); });
    Tell<IPointerTarget>(was.pressed, [&](IPointerTarget& target) { target.OnPointerUp(was.event); });
    if (!click || !was.clicks || !was.pressed) return;
    // Asked again: the release may have covered, moved or hidden it.
    if (NearestListener<IPointerTarget>(_system.Hit(was.event.position)) != was.pressed.Get()) return;
    Tell<IPointerTarget>(was.pressed, [&](IPointerTarget& target) { target.OnPointerClick(was.event); });
}

void Pointer::Cancel() {
    for (Finger& finger : _fingers) {
        if (finger.down) Lift(finger, false);
    }
}

}  // namespace engine
