#pragma once
#include "combat/Activities.h"
#include "combat/InstancedLook.h"
#include "engine/scene/SceneObject.h"
#include "run/level/ILevelEffects.h"

namespace configuration {
struct EnemiesViewConfiguration;
}

namespace game {

struct TrajectoryActivity {
    engine::Handle<engine::SceneObject> Transform;
    std::int32_t ObstacleBounce = 0;
    AttackLane Lane;

    bool IsLost() const { return !Transform; }
};

// Shows where somebody's shots will go: along his forward direction, reflected by walls.
class TrajectorySys final : public AActivitySystem<TrajectoryActivity> {
public:
    explicit TrajectorySys(const configuration::EnemiesViewConfiguration& configuration);

    // A line on the ground, as long as the result lasts, and never too thin to be seen.
    Activity StartTrajectoryActivity(engine::Handle<engine::SceneObject> pivot, std::int32_t obstacleBounce,
                                     AttackLane lane);
    void OnUpdate(float deltaTime) override;

private:
    void AddStrip(const glm::mat4& place, float width, float length);

    InstancedLook _lines;
    float _leastWidth;  // metres
};

}  // namespace game
