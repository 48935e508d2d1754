#pragma once
#include "combat/Activities.h"
#include "combat/InstancedLook.h"
#include "engine/scene/SceneObject.h"

namespace game {

struct LandedBullet {
    glm::mat4 pivot{1};
    float timeout = 0;  // seconds left
    bool IsLost() const { return false; }
};

// The hero's spent shots, which stick in walls for a while.
class LandedBulletsSys final
    : public AActivitySystem<LandedBullet, framework::IImplicitlyDisposableActivity> {
public:
    // timeout: seconds that they stay.
    LandedBulletsSys(const configuration::LookAsset& bullet, const engine::Material& material, float timeout);

    // Null while there are too many.
    EndingActivity Land(const glm::mat4& pivot);

    void OnUpdate(float deltaTime) override;

private:
    static constexpr int MAX_BULLETS_COUNT = 100;

    InstancedLook _bullets;
    float _timeout;
};

}  // namespace game
