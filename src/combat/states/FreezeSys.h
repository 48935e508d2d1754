#pragma once
#include "combat/InstancedLook.h"
#include "combat/states/FreezeTargetActivity.h"
#include "combat/states/StateEffect.h"
#include "framework/pools/Pool.h"
#include "run/stats/RunComponents.h"

namespace configuration {
struct EnemiesViewConfiguration;
}

namespace game {

// Who can be frozen, who is, and the frost below him. Somebody who thaws can't be frozen again for a while.
class FreezeSys final : public virtual framework::IUpdatableSystem {
public:
    using Target = engine::Handle<HitHandler>;

    // immunity: seconds after a freeze. The factor is read when somebody is frozen.
    FreezeSys(float immunity, const configuration::EnemiesViewConfiguration& view,
              std::shared_ptr<const FloatComponent> durationFactor, StartEffect startEffect);

    // Makes an enemy known, for as long as he lives. All others answer nothing until then.
    Activity StartFreezeTargetActivity(framework::Ref<IAbilityTarget> target);
    // Whoever stands on the ground with the others can be frozen. Disposing the link thaws him and forgets
    // both callbacks.
    Activity MakeTargetFreezable(Target target, framework::Action onFrozen,
                                 framework::Action onFreezeFinished);
    // Null while he is immune or out of reach. Doesn't prolong a freeze. Disposing the link thaws him.
    Activity FreezeTarget(Target target, float duration);
    // Ignored before the first update of a freeze, so that the hit that froze him doesn't break it.
    void BreakFreeze(Target target);

    void OnUpdate(float deltaTime) override;
    bool IsDisposed() const override { return _pool.IsDisposed(); }
    void Dispose() override { _pool.Dispose(); }

private:
    FreezeTargetActivity* Find(const Target& target) const;

    float _immunity;
    InstancedLook _marks;
    StateEffect _burst;
    std::shared_ptr<const FloatComponent> _durationFactor;
    framework::Pool<FreezeTargetActivity> _pool;
};

}  // namespace game
