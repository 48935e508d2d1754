#pragma once
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/Pool.h"
#include "run/Activity.h"
#include "run/IVisualEffectActivity.h"

namespace game {

// Keeps an effect where somebody's shot would hit the hero.
class DestinationTrajectorySys final : public framework::ADisposable,
                                       public virtual framework::IUpdatableSystem {
public:
    DestinationTrajectorySys();
    // The effect ends with the result.
    Activity StartDestinationTrajectoryActivity(framework::Lent<IVisualEffectActivity> effect,
                                                engine::Handle<engine::SceneObject> pivot,
                                                std::int32_t obstacleBounce);
    void OnUpdate(float deltaTime) override;

private:
    class DestinationTrajectoryActivity;
    framework::Ref<framework::Pool<DestinationTrajectoryActivity>> _pool;
};

}  // namespace game
