#pragma once
#include <map>
#include <optional>
#include <vector>

#include "combat/feedback/VisualEffectView.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/Pool.h"
#include "run/SceneObjectPool.h"
#include "run/level/ILevelEffects.h"

namespace configuration {
struct VisualEffectsViewConfiguration;
}

namespace game {

// Shows the particle effects that the view configuration names. Their objects outlive the level in `pool`.
class VisualEffectsSys final : public framework::ADisposable, public virtual framework::IUpdatableSystem {
public:
    VisualEffectsSys(SceneObjectPool<VisualEffectView>& pool,
                     const configuration::VisualEffectsViewConfiguration& configuration);

    // Until it has played, or `duration` seconds; a looping one until it is disposed. Null, and an error in
    // the log the first time, for an unknown name.
    framework::Lent<IVisualEffectActivity> SpawnVisualEffect(std::string_view effect,
                                                             const EffectPlace& place,
                                                             std::optional<float> duration = {});
    void OnUpdate(float deltaTime) override;

protected:
    void OnDispose() override;
};

}  // namespace game
