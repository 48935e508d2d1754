#pragma once
#include "combat/Activities.h"
#include "combat/states/StateEffect.h"
#include "combat/states/Tick.h"
#include "run/stats/RunComponents.h"

namespace game {

struct PoisonedTarget {
    engine::Handle<HitHandler> target;
    std::int32_t damage = 0;
    framework::Lent<IVisualEffectActivity> effect;
    bool IsLost() const { return !target; }
    void OnEnd() const { effect.Dispose(); }
};

// Poisoned targets lose health at each tick, until their activity is disposed.
class PoisonSys final : public AActivitySystem<PoisonedTarget> {
public:
    // The factor is read when somebody is poisoned.
    PoisonSys(float tickSeconds, std::shared_ptr<const FloatComponent> damageFactor, StateEffect effect)
        : _tick(tickSeconds), _damageFactor(std::move(damageFactor)), _effect(std::move(effect)) {}

    // One for each target: a second start keeps the larger damage.
    Activity StartPoisonActivity(engine::Handle<HitHandler> target, std::int32_t damage);

    void OnUpdate(float deltaTime) override;

private:
    Tick _tick;
    std::shared_ptr<const FloatComponent> _damageFactor;
    StateEffect _effect;
};

}  // namespace game
