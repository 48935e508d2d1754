#pragma once
#include "engine/core/Signal.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/TouchSystem.h"

namespace engine {

// Shows nothing and stops fingers: the touch area of a button, or a blocker in front of what lies behind.
class TapArea final : public Graphic {
public:
    TapArea() { _touchTarget = true; }
};

// Tells where fingers drag over its object, such as a joystick's.
class DragArea final : public Graphic, public ITouchTarget, public IDragTarget {
public:
    DragArea() { _touchTarget = true; }

    Signal<const TouchEvent&> Pressed, Released;
    Signal<const TouchEvent&> DragBegan, Dragged, DragEnded;

private:
    void OnTouchDown(const TouchEvent& event) override { Pressed.Raise(event); }
    void OnTouchUp(const TouchEvent& event) override { Released.Raise(event); }
    void OnBeginDrag(const TouchEvent& event) override { DragBegan.Raise(event); }
    void OnDrag(const TouchEvent& event) override { Dragged.Raise(event); }
    void OnEndDrag(const TouchEvent& event) override { DragEnded.Raise(event); }
};

}  // namespace engine
