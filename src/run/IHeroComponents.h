#pragma once
#include <memory>

#include "run/stats/DamageReductionComp.h"
#include "run/stats/HealingBonusComp.h"
#include "run/stats/HealthComp.h"
#include "run/stats/IDamageRangeSource.h"
#include "run/stats/RunComponents.h"
#include "run/stats/ValueComp.h"

namespace game {

class PlayerAbilitiesComp;

// The hero's values in a run, abilities included. The same objects for the whole run, so that everybody may
// keep them; only what they say changes.
class IHeroComponents {
public:
    virtual ~IHeroComponents() = default;

    virtual const PlayerAbilitiesComp& Abilities() const = 0;

    virtual std::shared_ptr<HealthComp> PlayerHp() const = 0;
    virtual std::shared_ptr<const IHealingBonusSource> PlayerHealingBonus() const = 0;
    virtual std::shared_ptr<const ISpeedSource> PlayerSpeed() const = 0;
    virtual std::shared_ptr<const ISpeedSource> PlayerBulletsSpeed() const = 0;
    virtual std::shared_ptr<const ISpeedSource> PlayerBulletAngularSpeed() const = 0;  // of homing shots
    virtual std::shared_ptr<const IAttackSpeedSource> PlayerAttackSpeed() const = 0;
    virtual std::shared_ptr<const IDamageRangeSource> PlayerDamageRange() const = 0;
    virtual std::shared_ptr<const IEvasionSource> PlayerEvasion() const = 0;
    virtual std::shared_ptr<const IDamageReductionSource> PlayerDamageReduction() const = 0;
    virtual std::shared_ptr<IgnoreDamageComp> PlayerIgnoreDamageComp() const = 0;

    virtual std::shared_ptr<const FloatComponent> PoisonDamageMultiplier() const = 0;
    virtual std::shared_ptr<const FloatComponent> FireDamageMultiplier() const = 0;
    virtual std::shared_ptr<const FloatComponent> IceDurationMultiplier() const = 0;
    virtual std::shared_ptr<const FloatComponent> LightningDamageMultiplier() const = 0;

    // Of abilities that strike by themselves.
    virtual std::int32_t AbilitiesDamage() const = 0;
    virtual std::int32_t AbilitiesDamageBoosted() const = 0;
    virtual float HeartsDropRateMultiplier() const = 0;
    virtual float WeaponPushFactor() const = 0;
    virtual float WeaponHitBoxModifier() const = 0;

    // The hero compared with the one that the rules reckon with; 1 is as strong.
    virtual float DefaultHeroHP() const = 0;
    virtual float DefaultHeroDPS() const = 0;
    virtual float CurrentHeroDPS() const = 0;
    virtual float HPRatio() const = 0;
    virtual float DPSRatio() const = 0;
    virtual float DamageRatio() const = 0;
};

}  // namespace game
