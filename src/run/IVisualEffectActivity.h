#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/pools/IActivity.h"

namespace game {

// An effect that is being shown. Disposing it lets it fade out.
class IVisualEffectActivity : public virtual framework::IImplicitlyDisposableActivity {
public:
    virtual engine::Handle<engine::SceneObject> Transform() const = 0;  // null once it is over
    virtual float Scale() const = 0;
};

}  // namespace game
