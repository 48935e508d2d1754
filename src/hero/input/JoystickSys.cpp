/*
 * Turns the touches of one finger into a direction for the hero. The first drag claims the finger,
 * places the base and wakes those who wait in _idle; further drags work out _direction and write
 * it to each listener in _drags; the end frees the finger and tells these listeners of the
 * release. Both Start methods also look at the present state, so a listener that comes late misses
 * neither a hold nor a release. Most touch handlers check _view first, as the handle may have
 * become empty.
 */
#include "hero/input/JoystickSys.h"

#include "engine/ui/UiTweens.h"
#include "hero/input/JoystickOptions.h"

namespace game {
namespace {

// It says where a thumb may lie, and doesn't hide the room.
constexpr float RestingAlpha = 0.3f, HeldAlpha = 0.75f;

}  // namespace

// The resting place is read here, before any drag moves the base, and OnEndDrag puts the base back
// there.
JoystickSys::JoystickSys(engine::Handle<JoystickView> view, HeldStick& held)
    : _view(view), _held(held), _basePosition(view->Background->AnchoredPosition()) {
    view->Background->Owner().SetActive(true);
    if (view->Look) view->Look->SetAlpha(RestingAlpha);
    auto& area = *view->DragHandler;
    framework::Subscribe(area.DragBegan, *this,
                         [this](const engine::TouchEvent& event) { OnBeginDrag(event); });
    framework::Subscribe(area.Dragged, *this, [this](const engine::TouchEvent& event) { OnDrag(event); });
    framework::Subscribe(area.DragEnded, *this,
                         [this](const engine::TouchEvent& event) { OnEndDrag(event); });
}

void JoystickSys::OnDispose() {
    _idle.Dispose();
    _drags.Dispose();
}

Operation JoystickSys::StartIdleActivity(framework::Action onDrag) {
    const Operation waiting = _idle.Subscribe(onDrag, true);
    if (waiting && IsHeld()) {
        // Ended before the call, so that this listener isn't told a second time. The caller then
        // gets an operation that is already over.
        waiting.Dispose();
        onDrag();
    }
    return waiting;
}

Operation JoystickSys::StartDragHandlerActivity(framework::Action onRelease,
                                                std::shared_ptr<DirectionComp> direction) {
    auto* act = _drags.GetFreeObject();
    if (!act) return nullptr;
    act->Reset(std::move(onRelease), true);
    act->direction = std::move(direction);
    // Otherwise a listener that starts in the middle of a hold would have no direction until the
    // finger moves again.
    act->direction->Val = _direction;
    const Operation handler(act);
    // The stick may already be free; onRelease then runs before the caller has received the
    // handler.
    if (!IsHeld()) act->Invoke();
    return handler;
}

// _held belongs to someone else and can outlast this object. A press that it already knows keeps
// its centre, so the base doesn't jump when the same drag goes on here.
void JoystickSys::OnBeginDrag(const engine::TouchEvent& event) {
    if (_finger || !_view) return;
    // Set before the listeners are called, so that IsHeld() is already true for them.
    _finger = event.finger;
    // Where the finger came down, so that the first steps already go the right way.
    if (_held.Press != event.press) _held = {event.press, ToLocal(event.pressPosition)};
    _view->Background->Owner().SetLocalPosition({_held.Centre, 0});
    FadeTo(HeldAlpha);
    _idle.Invoke();
}

void JoystickSys::OnDrag(const engine::TouchEvent& event) {
    if (!_finger) OnBeginDrag(event);  // the one that held it has gone
    if (_finger != event.finger || !_view) return;
    // How far the knob may go without leaving the base: a base 200 wide and a knob 80 wide give
    // 60. A finger 30 away then yields a direction of length 0.5.
    const float radius = (_view->Background->Size().x - _view->Stick->Size().x) / 2;
    const glm::vec2 finger = ToLocal(event.position);
    glm::vec2 offset = finger - _held.Centre;
    if (const float distance = glm::length(offset); distance <= radius) {
        _direction = offset / radius;
    } else {
        // Beyond the circle the length stays 1. With a radius of 60 and a finger 90 away, the knob
        // stops at 60, and a following base moves the other 30.
        _direction = offset / distance;
        offset = _direction * radius;
        if (JoystickOptions::Follow()) {
            _held.Centre = finger - offset;
            _view->Background->Owner().SetLocalPosition({_held.Centre, 0});
        }
    }
    ShowStick(offset);
    _drags.Visit([this](JoystickDragHandlerAct& act) { act.direction->Val = _direction; });
}

void JoystickSys::OnEndDrag(const engine::TouchEvent& event) {
    if (_finger != event.finger) return;
    // Freed before the listeners are told, so that one who asks IsHeld() or starts anew sees a
    // free stick.
    _finger.reset();
    _direction = {0, 0};
    if (_view) {
        _view->Background->SetAnchoredPosition(_basePosition);
        ShowStick({0, 0});
        FadeTo(RestingAlpha);
    }
    _drags.Visit([](JoystickDragHandlerAct& act) { act.Invoke(); });
}

glm::vec2 JoystickSys::ToLocal(glm::vec2 position) const {
    const auto* area = _view->Owner().GetComponent<engine::RectTransform>();
    return area ? area->ToLocal(position) : position;
}

void JoystickSys::ShowStick(glm::vec2 offset) {
    _view->Stick->SetAnchoredPosition(offset);
    if (!_view->Direction) return;
    engine::SceneObject& arrow = _view->Direction->Owner();
    arrow.SetActive(offset != glm::vec2(0));
    // The angle is counted from straight up: up gives 0, right gives -90 degrees, which is a
    // clockwise turn.
    arrow.SetLocalRotation(glm::angleAxis(std::atan2(-offset.x, offset.y), glm::vec3(0, 0, 1)));
}

void JoystickSys::FadeTo(float alpha) {
    constexpr float Time = 0.15f;  // seconds
    if (!_view->Look) return;
    // Two fades at once would pull the same alpha in different directions.
    _fade.Kill();
    _fade = engine::FadeTo(*_view->Look, alpha, Time);
}

}  // namespace game
