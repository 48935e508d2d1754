#pragma once
#include "combat/Activities.h"
#include "run/IVisualEffectActivity.h"

namespace game {

struct DestinationTrajectoryActivity {
    framework::Lent<IVisualEffectActivity> VisualEffect;
    engine::Handle<engine::SceneObject> Pivot;
    std::int32_t ObstacleBounce = 0;

    bool IsLost() const { return !Pivot; }
    void OnEnd() { VisualEffect.Dispose(); }
    void Update();
};

// Keeps an effect where somebody's shot would end: at the hero if he stands in its way, else at the last
// wall.
class DestinationTrajectorySys final : public AActivitySystem<DestinationTrajectoryActivity> {
public:
    // The effect ends with the result.
    Activity StartDestinationTrajectoryActivity(framework::Lent<IVisualEffectActivity> effect,
                                                engine::Handle<engine::SceneObject> pivot,
                                                std::int32_t obstacleBounce);
    void OnUpdate(float deltaTime) override;
};

}  // namespace game
