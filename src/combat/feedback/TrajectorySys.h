#pragma once
#include <vector>

#include "framework/lifetime/ADisposable.h"
#include "framework/pools/Pool.h"
#include "run/Activity.h"
#include "run/IVisualEffectActivity.h"

namespace configuration {
struct EnemiesViewConfiguration;
}
namespace engine {
class InstanceQueue;
}

namespace game {

// Shows where somebody's shots will go: along his forward direction, reflected by walls.
class TrajectorySys final : public framework::ADisposable, public virtual framework::IUpdatableSystem {
public:
    TrajectorySys(engine::InstanceQueue& queue, const configuration::EnemiesViewConfiguration& configuration);

    // A line on the ground, as long as the result lasts.
    Activity StartTrajectoryActivity(engine::Handle<engine::SceneObject> pivot, std::int32_t obstacleBounce);
    void OnUpdate(float deltaTime) override;

private:
    class TrajectoryActivity;
    engine::InstanceQueue& _queue;
    const configuration::EnemiesViewConfiguration& _configuration;
    std::vector<glm::mat4> _pivots;
    framework::Ref<framework::Pool<TrajectoryActivity>> _pool;
};

}  // namespace game
