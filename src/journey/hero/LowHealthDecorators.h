/*
 * Raises the hero's damage, attack speed, healing and evasion as his health falls. Each decorator
 * holds a source and a LowHealthBonus and asks them anew when a value is read, so wounds and new
 * abilities count at once, without an update. HeroStats puts them together and hands them out in
 * place of the plain components. They store no results of their own.
 */
#pragma once
#include <memory>

#include "configuration/rules/PlayerAbilityId.h"
#include "run/stats/HealingBonusComp.h"
#include "run/stats/HealthComp.h"
#include "run/stats/IDamageRangeSource.h"
#include "run/stats/ValueComp.h"

// Abilities that make a wounded hero stronger. Each stands in front of one of his components.
namespace game {

class AbilitiesService;
class PlayerAbilitiesComp;

// What such an ability adds now: nothing at full health, all of it just before death, and nothing when it
// isn't held. The abilities must outlive it.
class LowHealthBonus {
public:
    using PlayerAbilityId = configuration::PlayerAbilityId;

    // The health is shared, but the service is kept by reference, so it must outlive this too.
    LowHealthBonus(PlayerAbilityId ability, std::shared_ptr<const HealthComp> health,
                   const PlayerAbilitiesComp& abilities, const AbilitiesService& service)
        : _ability(ability), _health(std::move(health)), _abilities(abilities), _service(service) {}

    float Value() const;

private:
    PlayerAbilityId _ability;
    std::shared_ptr<const HealthComp> _health;
    const PlayerAbilitiesComp& _abilities;
    const AbilitiesService& _service;
};

// Raises the full damage alone; the critical chance and multiplier pass through. With a bonus of
// 0.3 a hit of 50 becomes 65.
class DamageRangeAbilityDecorator final : public IDamageRangeSource {
public:
    DamageRangeAbilityDecorator(std::shared_ptr<const IDamageRangeSource> source, LowHealthBonus bonus)
        : _source(std::move(source)), _bonus(std::move(bonus)) {}

    float CriticalChance() const override { return _source->CriticalChance(); }
    float CriticalMultiplier() const override { return _source->CriticalMultiplier(); }
    std::int32_t GetFullDamage(AdditionalDamageTarget target) const override;
    std::string Log(AdditionalDamageTarget target) const override;

private:
    std::shared_ptr<const IDamageRangeSource> _source;
    LowHealthBonus _bonus;
};

class AttackSpeedAbilityDecorator final : public IAttackSpeedSource {
public:
    AttackSpeedAbilityDecorator(std::shared_ptr<const IAttackSpeedSource> source, LowHealthBonus bonus)
        : _source(std::move(source)), _bonus(std::move(bonus)) {}

    // The value is a time between shots, so it is divided: 0.5 with a bonus of 0.25 becomes 0.4.
    float Value() const override { return _source->Value() / (_bonus.Value() + 1); }

private:
    std::shared_ptr<const IAttackSpeedSource> _source;
    LowHealthBonus _bonus;
};

class HealingBonusAbilityDecorator final : public IHealingBonusSource {
public:
    HealingBonusAbilityDecorator(std::shared_ptr<const IHealingBonusSource> source, LowHealthBonus bonus)
        : _source(std::move(source)), _bonus(std::move(bonus)) {}

    float GetMultiplier(HealingType type) const override {
        // Added, not multiplied: 1.2 with a bonus of 0.3 becomes 1.5. The absolute value below
        // stays as it is.
        return _source->GetMultiplier(type) + _bonus.Value();
    }
    float GetAbsoluteValue(HealingType type) const override { return _source->GetAbsoluteValue(type); }

private:
    std::shared_ptr<const IHealingBonusSource> _source;
    LowHealthBonus _bonus;
};

// Adds the bonus to the evasion and keeps the sum between 0 and 1.
class EvasionAbilityDecorator final : public IEvasionSource {
public:
    EvasionAbilityDecorator(std::shared_ptr<const IEvasionSource> source, LowHealthBonus bonus)
        : _source(std::move(source)), _bonus(std::move(bonus)) {}

    float Value() const override;

private:
    std::shared_ptr<const IEvasionSource> _source;
    LowHealthBonus _bonus;
};

}  // namespace game
