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
    bool IsLost() const { return false; }
};

// The hero's spent shots, which stick in the ground or in somebody for a while.
class LandedBulletsSys final
    : public AActivitySystem<LandedBullet, framework::IImplicitlyDisposableActivity> {
public:
    // timeout: seconds that they stay.
    LandedBulletsSys(const configuration::LookAsset& bullet, const engine::Material& material, float timeout);

    // Null while there are too many.
    EndingActivity StartLandedStaticBulletActivity(const glm::mat4& pivot);
    EndingActivity StartLandedAttachedBulletActivity(engine::Handle<engine::SceneObject> parent,
                                                     const glm::mat4& localPivot);

    void OnUpdate(float deltaTime) override;

private:
    static constexpr int MAX_BULLETS_COUNT = 100;

    EndingActivity Land(LandedBullet bullet);

    InstancedLook _bullets;
    float _timeout;
};

}  // namespace game
