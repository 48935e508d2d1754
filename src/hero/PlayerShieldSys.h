#pragma once
#include <memory>
#include <string>

#include "combat/Activities.h"
#include "run/level/ILevelEffects.h"
#include "run/stats/RunComponents.h"

namespace game {

struct PlayerShield {
    std::shared_ptr<IgnoreDamageComp> ignoreDamage;
    framework::Lent<IVisualEffectActivity> effect;
    float duration = 0, elapsed = 0;  // seconds

    bool IsLost() const { return !ignoreDamage; }
    void OnEnd() const;
};

// Shields that make the hero invulnerable for a while. One at a time: a second one is refused and doesn't
// prolong the first.
class PlayerShieldSys final : public AActivitySystem<PlayerShield> {
public:
    // `effect` is shown on the hero as long as a shield lasts.
    PlayerShieldSys(ILevelEffects& effects, std::string effect)
        : _effects(effects), _effect(std::move(effect)) {}

    // Null while there is a shield. Seconds.
    Activity StartPlayerShieldActivity(engine::Handle<engine::SceneObject> pivot,
                                       std::shared_ptr<IgnoreDamageComp> ignoreDamage, float duration);

    void OnUpdate(float deltaTime) override;

private:
    ILevelEffects& _effects;
    std::string _effect;
};

}  // namespace game
