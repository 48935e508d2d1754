/*
 * Holds the hero's values during a run and hands them out as shared components. Callers may keep
 * the pointers: the objects stay the same for the hero's life while their values change. Derived
 * classes change the abilities through MutableAbilities and then have the touched values computed
 * anew. For damage, attack speed, healing and evasion a decorator is handed out, not the component
 * behind it.
 */
#pragma once
#include <span>

#include "abilities/PlayerAbilitiesComp.h"
#include "configuration/rules/PlayerCharacteristic.h"
#include "run/IHeroComponents.h"
#include "run/stats/PlayerDamageRangeSource.h"
#include "run/stats/SimpleDamageSources.h"

namespace configuration {
struct ConstantsTable;
}

namespace game {

class IGameCtx;
class PlayerComputeState;

// The hero of a run: made from what he wears when it starts, and computed anew whenever an ability comes.
class HeroStats : public virtual IHeroComponents {
public:
    using PlayerCharacteristic = configuration::PlayerCharacteristic;

    // Call ResetCharacter before using any of it.
    explicit HeroStats(IGameCtx& game);

    const PlayerAbilitiesComp& Abilities() const override { return _abilities; }

    // Computes everything. keepWounds: he keeps the share of health that he has; otherwise he is healthy.
    void ResetCharacter(bool keepWounds);
    // Takes the characteristics that a changed ability touches, so the rest needn't be computed.
    // Those without a case in Update are passed over.
    void UpdatePlayerCharacteristics(std::span<const PlayerCharacteristic> characteristics);
    // Stands apart because health is also computed anew when the hero gains a level, without any
    // new ability.
    void UpdateHealth();
    float ExperienceMultiplier() const { return _experienceMultiplier; }

    // Not const, unlike most of its neighbours: wounds and healing are written to it.
    std::shared_ptr<HealthComp> PlayerHp() const override { return _hp; }
    std::shared_ptr<const IHealingBonusSource> PlayerHealingBonus() const override { return _gracedHealing; }
    std::shared_ptr<const ISpeedSource> PlayerSpeed() const override { return _speed; }
    std::shared_ptr<const ISpeedSource> PlayerBulletsSpeed() const override { return _bulletsSpeed; }
    std::shared_ptr<const ISpeedSource> PlayerBulletAngularSpeed() const override { return _homing; }
    // A time between shots, so smaller is faster.
    std::shared_ptr<const IAttackSpeedSource> PlayerAttackSpeed() const override { return _furiousAttack; }
    std::shared_ptr<const IDamageRangeSource> PlayerDamageRange() const override;
    std::shared_ptr<const IEvasionSource> PlayerEvasion() const override { return _agileEvasion; }
    std::shared_ptr<const IDamageReductionSource> PlayerDamageReduction() const override {
        return _reduction;
    }
    // Holds a count of the protections that last; RunHero raises and lowers it.
    std::shared_ptr<IgnoreDamageComp> PlayerIgnoreDamageComp() const override { return _ignoreDamage; }

    std::shared_ptr<const FloatComponent> PoisonDamageMultiplier() const override { return _poison; }
    std::shared_ptr<const FloatComponent> FireDamageMultiplier() const override { return _fire; }
    std::shared_ptr<const FloatComponent> IceDurationMultiplier() const override { return _ice; }
    std::shared_ptr<const FloatComponent> LightningDamageMultiplier() const override { return _lightning; }

    // 0 while the damage is switched off. Low health doesn't raise it.
    std::int32_t AbilitiesDamage() const override;
    std::int32_t AbilitiesDamageBoosted() const override;
    float HeartsDropRateMultiplier() const override { return _heartsDropRate; }
    float WeaponPushFactor() const override;
    float WeaponHitBoxModifier() const override;

    // This and the next five are computed once, in the constructor. They compare what he wore then
    // and leave out the abilities of the run.
    float DefaultHeroHP() const override { return _defaultHp; }
    float DefaultHeroDPS() const override { return _defaultDps; }
    float CurrentHeroDPS() const override { return _currentDps; }
    float HPRatio() const override { return _hpRatio; }
    float DPSRatio() const override { return _dpsRatio; }
    float DamageRatio() const override { return _damageRatio; }

    // The hero's hits and abilities do damage, or don't: for tests.
    void SwitchPlayerDamage(bool on) { _switchedDamage->Disabled = !on; }

protected:
    // Follow a change with UpdatePlayerCharacteristics or ResetCharacter.
    PlayerAbilitiesComp& MutableAbilities() { return _abilities; }

private:
    void CompareWithDefaultHero();
    void Update(PlayerCharacteristic characteristic);
    // The changes of one kind that the abilities of the run add up to.
    template <class TModifier>
    float Sum(float TModifier::*value) const;

    // Must outlive the hero, as must the rules and the permanent state below.
    IGameCtx& _game;
    const configuration::ConstantsTable& _constants;
    const PlayerComputeState& _permanent;
    // The bonuses inside the decorators keep a reference to this very object, so a hero must not
    // be copied or moved.
    PlayerAbilitiesComp _abilities;

    // The pointers from here down are set once and not replaced, so those given out keep showing
    // the current values.
    std::shared_ptr<HealthComp> _hp = std::make_shared<HealthComp>();
    std::shared_ptr<SpeedComp> _speed = std::make_shared<SpeedComp>();
    std::shared_ptr<SpeedComp> _bulletsSpeed = std::make_shared<SpeedComp>();
    std::shared_ptr<SpeedComp> _homing = std::make_shared<SpeedComp>();
    std::shared_ptr<AttackSpeedComp> _attackSpeed = std::make_shared<AttackSpeedComp>();
    std::shared_ptr<EvasionComp> _evasion = std::make_shared<EvasionComp>();
    std::shared_ptr<DamageReductionComp> _reduction = std::make_shared<DamageReductionComp>();
    std::shared_ptr<HealingBonusComp> _healing = std::make_shared<HealingBonusComp>();
    std::shared_ptr<IgnoreDamageComp> _ignoreDamage = std::make_shared<IgnoreDamageComp>();
    std::shared_ptr<FloatComponent> _poison = std::make_shared<FloatComponent>();
    std::shared_ptr<FloatComponent> _fire = std::make_shared<FloatComponent>();
    std::shared_ptr<FloatComponent> _ice = std::make_shared<FloatComponent>();
    std::shared_ptr<FloatComponent> _lightning = std::make_shared<FloatComponent>();
    std::shared_ptr<PlayerDamageRangeSource> _damage;

    // In front of the above.
    std::shared_ptr<DisableDamageRangeDecorator> _switchedDamage;
    // Const, since updates write to the plain components behind. The switch above isn't, because
    // SwitchPlayerDamage sets its flag.
    std::shared_ptr<const IAttackSpeedSource> _furiousAttack;
    std::shared_ptr<const IHealingBonusSource> _gracedHealing;
    std::shared_ptr<const IEvasionSource> _agileEvasion;

    float _experienceMultiplier = 1, _heartsDropRate = 1;
    // A ratio of 1 means as strong as the default hero.
    float _defaultHp = 0, _defaultDps = 0, _currentDps = 0, _hpRatio = 1, _dpsRatio = 1, _damageRatio = 1;
};

}  // namespace game
