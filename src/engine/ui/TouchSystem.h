#pragma once
#include <array>
#include <glm/glm.hpp>

#include "engine/scene/SceneObject.h"

namespace engine {

class UiSystem;

// What a finger or the mouse does; positions on the canvas, y up.
struct TouchEvent {
    int finger = 0;
    glm::vec2 position{0};
    glm::vec2 pressPosition{0};
    glm::vec2 delta{0};  // since the last event of this finger
    int press = 0;       // counts them, of all fingers
};

// A component that hears the fingers on its object or on a touch target below it.
class ITouchTarget {
public:
    virtual ~ITouchTarget() = default;
    virtual void OnTouchDown(const TouchEvent&) {}
    // Whatever happened meanwhile, each press ends with one release. It comes before the click.
    virtual void OnTouchUp(const TouchEvent&) {}
    // The finger has left the object while pressed, and has come back.
    virtual void OnTouchExit(const TouchEvent&) {}
    virtual void OnTouchEnter(const TouchEvent&) {}
    // Pressed and released on the object, without a drag of something else between.
    virtual void OnTap(const TouchEvent&) {}
};

// A component that can be dragged, itself or by touch targets below it.
class IDragTarget {
public:
    virtual ~IDragTarget() = default;
    // A finger is down that may become a drag.
    virtual void OnDragPossible(const TouchEvent&) {}
    // Whether a drag that starts this way is its own; else the next one above is asked.
    virtual bool WantsDrag(glm::vec2 /*way*/) const { return true; }
    virtual void OnBeginDrag(const TouchEvent&) {}
    virtual void OnDrag(const TouchEvent&) {}
    virtual void OnEndDrag(const TouchEvent&) {}
};

// Follows the fingers over the canvases and tells the widgets. Any widget may be destroyed by what it
// hears.
class TouchSystem {
public:
    static constexpr int MostFingers = 10;
    // Canvas units that a finger may tremble before it drags.
    static constexpr float DragThreshold = 18;

    explicit TouchSystem(UiSystem& system) : _system(system) {}

    // Positions on the canvas. Fingers beyond the tenth are ignored.
    void Press(int finger, glm::vec2 position);
    void Move(int finger, glm::vec2 position);
    void Release(int finger, glm::vec2 position);
    // Lifts the finger without a click, as when the game loses the player's attention.
    void Cancel(int finger);
    // Those that came down on this object, or on one below it.
    void CancelOn(const SceneObject& object);

    bool IsPressed(int finger) const;
    // A finger that came down on this object, or on one below it, is still down.
    bool IsHeld(const SceneObject& object) const;

    // Who hears of a touch on this object: itself or the nearest one above that can, or null.
    static const SceneObject* ListenerOf(const SceneObject* object);

private:
    struct Finger {
        bool down = false;
        int id = 0;
        bool clicks = false;  // nothing has turned the press into something else
        bool inside = false;
        TouchEvent event;
        Handle<SceneObject> hit;      // the touch target
        Handle<SceneObject> pressed;  // the object that hears of it
        Handle<SceneObject> dragged;
    };

    Finger* Find(int id);
    const Finger* Find(int id) const;
    static bool IsOn(const SceneObject& object, const Finger& finger);
    void BeginDrag(Finger& finger);
    void Lift(Finger& finger, bool click);

    UiSystem& _system;
    std::array<Finger, MostFingers> _fingers;
    int _presses = 0;
};

}  // namespace engine
