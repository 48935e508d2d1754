#pragma once
#include <limits>

#include "combat/Activities.h"
#include "combat/states/StateEffect.h"
#include "run/stats/RunComponents.h"

namespace game {

struct SufferingTarget {
    engine::Handle<HitHandler> target;
    std::int32_t damage = 0;
    float seconds = 0;  // left
    framework::Lent<IVisualEffectActivity> effect;
    bool IsLost() const { return !target; }
    void OnEnd() const { effect.Dispose(); }
};

// Poison, or fire: whoever has it loses health at each tick, which comes to all of them at once.
class LastingDamageSys final : public AActivitySystem<SufferingTarget> {
public:
    // The factor is read when it begins.
    LastingDamageSys(DamageElement element, float tickSeconds,
                     std::shared_ptr<const FloatComponent> damageFactor, StateEffect effect)
        : _element(element),
          _period(tickSeconds),
          _damageFactor(std::move(damageFactor)),
          _effect(std::move(effect)) {}

    // One for each target: a second start keeps the larger damage and the longer time.
    Activity StartActivity(engine::Handle<HitHandler> target, std::int32_t damage,
                           float seconds = std::numeric_limits<float>::infinity());

    void OnUpdate(float deltaTime) override;

private:
    DamageElement _element;
    float _period, _time = 0;
    std::shared_ptr<const FloatComponent> _damageFactor;
    StateEffect _effect;
};

}  // namespace game
