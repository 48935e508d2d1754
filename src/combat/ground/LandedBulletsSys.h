#pragma once
#include "combat/Activities.h"
#include "combat/InstancedLook.h"
#include "engine/scene/SceneObject.h"

namespace game {

struct LandedBullet {
    glm::mat4 pivot{1};  // below the parent, if it has one
    float timeout = 0;   // seconds left
    engine::Handle<engine::SceneObject> parent;
    bool isAttached = false;
    bool IsLost() const { return isAttached && !parent; }
};

// The hero's spent shots, which stick in walls and in enemies for a while.
class LandedBulletsSys final
    : public AActivitySystem<LandedBullet, framework::IImplicitlyDisposableActivity> {
public:
    // timeout: seconds that they stay.
    LandedBulletsSys(const configuration::LookAsset& bullet, const engine::Material& material, float timeout);

    // With a parent the shot follows it, unseen while it isn't there, and ends with it. Null while there are
    // too many.
    EndingActivity Land(const glm::mat4& pivot, engine::Handle<engine::SceneObject> parent = {});

    void OnUpdate(float deltaTime) override;

private:
    static constexpr int MAX_BULLETS_COUNT = 100;

    InstancedLook _bullets;
    float _timeout;
};

}  // namespace game
