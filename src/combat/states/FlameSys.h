#pragma once
#include "combat/Activities.h"
#include "combat/states/StateEffect.h"
#include "combat/states/Tick.h"
#include "run/stats/RunComponents.h"

namespace game {

struct BurningTarget {
    engine::Handle<HitHandler> target;
    std::int32_t damage = 0;
    float timeout = 0;  // seconds left
    framework::Lent<IVisualEffectActivity> effect;
    bool IsLost() const { return !target; }
    void OnEnd() const { effect.Dispose(); }
};

// Burning targets lose health at each tick for a limited time.
class FlameSys final : public AActivitySystem<BurningTarget> {
public:
    // The factor is read when somebody is set on fire.
    FlameSys(float tickSeconds, std::shared_ptr<const FloatComponent> damageFactor, StateEffect effect)
        : _tick(tickSeconds), _damageFactor(std::move(damageFactor)), _effect(std::move(effect)) {}

    // One for each target: a second start keeps the larger damage and the longer time.
    Activity StartFlameActivity(engine::Handle<HitHandler> target, std::int32_t damage, float timeout);

    void OnUpdate(float deltaTime) override;

private:
    Tick _tick;
    std::shared_ptr<const FloatComponent> _damageFactor;
    StateEffect _effect;
};

}  // namespace game
