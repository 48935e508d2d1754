#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/lifetime/IDisposable.h"

namespace framework {

// Lets an owner of the framework own a scene object: disposing it destroys the object.
class DestroyObjectItem final : public virtual IDisposable {
public:
    explicit DestroyObjectItem(engine::Handle<engine::SceneObject> object) : _object(object) {}

    void Dispose() override {
        if (_object) _object->Destroy();
    }
    bool IsSpent() const override { return !_object; }

private:
    engine::Handle<engine::SceneObject> _object;
};

}  // namespace framework
