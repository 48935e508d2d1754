#pragma once
#include "engine/scene/Handle.h"

namespace engine {

class SceneObject;

// A behaviour or a visible part of a scene object, which owns it. Each On… function runs inside the guard.
class Component : public Object {
public:
    SceneObject& Owner() const { return *_owner; }
    bool Enabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const;

protected:
    // Once, when the object is instantiated or its scene has loaded; members and children are filled.
    virtual void OnCreated() {}
    // Whenever it becomes active and enabled, and the reverse. Destroying disables first, at once.
    virtual void OnEnabled() {}
    virtual void OnDisabled() {}
    // Once, before the first update.
    virtual void OnStart() {}
    // Each frame while active and enabled; seconds of game time, 0 while paused.
    // An override doesn't call this one: it takes the component off the list of those to update.
    virtual void OnUpdate(float /*deltaTime*/) { _updates = false; }
    // In the frame of its destruction, children first.
    virtual void OnDestroyed() {}

private:
    friend class SceneObject;
    friend class SceneSystem;
    SceneObject* _owner = nullptr;
    bool _enabled = true;
    bool _created = false;  // between OnCreated and OnDestroyed
    bool _live = false;     // what OnEnabled and OnDisabled have told it
    bool _starting = false, _started = false;
    bool _updates = true;
};

}  // namespace engine
