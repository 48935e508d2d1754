#pragma once
#include "engine/core/Signal.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"

namespace engine {

// Shows nothing and stops fingers: the touch area of a button, or a blocker in front of what lies behind.
class TapArea final : public Graphic {
public:
    TapArea() { _touchTarget = true; }
};

// Tells where fingers drag over its object, such as a joystick's.
class DragArea final : public Graphic, public IPointerTarget, public IDragTarget {
public:
    DragArea() { _touchTarget = true; }

    Signal<const PointerEvent&> Pressed, Released;
    Signal<const PointerEvent&> DragBegan, Dragged, DragEnded;

private:
    void OnPointerDown(const PointerEvent& event) override { Pressed.Raise(event); }
    void OnPointerUp(const PointerEvent& event) override { Released.Raise(event); }
    void OnBeginDrag(const PointerEvent& event) override { DragBegan.Raise(event); }
    void OnDrag(const PointerEvent& event) override { Dragged.Raise(event); }
    void OnEndDrag(const PointerEvent& event) override { DragEnded.Raise(event); }
};

}  // namespace engine
