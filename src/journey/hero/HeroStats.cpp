/*
 * Turns the hero's equipment, permanent values and run abilities into the numbers that a fight
 * reads. The constructor builds the components, puts low-health decorators in front of four of
 * them and compares the hero with the default one. ResetCharacter then fills the components, while
 * UpdatePlayerCharacteristics refreshes just those that an ability touches; both go through
 * Update. The components are shared objects changed in place, so whoever holds a decorator sees
 * new values without asking for it again.
 */
#include "journey/hero/HeroStats.h"

#include "abilities/AbilitiesService.h"
#include "abilities/AbilityModifiers.h"
#include "abilities/PlayerComponentsExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/GameError.h"
#include "journey/hero/LowHealthDecorators.h"
#include "meta/IMetaContext.h"
#include "meta/player/PlayerComputeState.h"
#include "profile/IMetaState.h"
#include "profile/items/EquipmentState.h"
#include "services/IGameCtx.h"

namespace game {

using Ability = configuration::PlayerAbilityId;

// The initialisers run in the order in which the header declares the fields, so _permanent must
// stay declared before _damage, which is built from it.
HeroStats::HeroStats(IGameCtx& game)
    : _game(game),
      _constants(game.GameConfig().Logic().Constants),
      _permanent(game.MetaContext().Player()),
      _damage(std::make_shared<PlayerDamageRangeSource>(_permanent.DamageEquipment().Get(),
                                                        _permanent.DamageWeaponModifier().Get(),
                                                        _permanent.AdditionalDamageByTargetType())) {
    // Each bonus shares _hp and refers to _abilities, so it follows wounds and new abilities by
    // itself. A change of health needs no update here.
    const auto bonus = [&](Ability ability) {
        return LowHealthBonus(ability, _hp, _abilities, game.AbilitiesService());
    };
    // The switch is outermost: Rage works on the plain damage, and the switch decides about the
    // result.
    _switchedDamage = std::make_shared<DisableDamageRangeDecorator>(
        std::make_shared<DamageRangeAbilityDecorator>(_damage, bonus(Ability::Rage)));
    _furiousAttack = std::make_shared<AttackSpeedAbilityDecorator>(_attackSpeed, bonus(Ability::Fury));
    _gracedHealing = std::make_shared<HealingBonusAbilityDecorator>(_healing, bonus(Ability::Grace));
    _agileEvasion = std::make_shared<EvasionAbilityDecorator>(_evasion, bonus(Ability::Agility));
    CompareWithDefaultHero();
}

std::shared_ptr<const IDamageRangeSource> HeroStats::PlayerDamageRange() const { return _switchedDamage; }
std::int32_t HeroStats::AbilitiesDamage() const {
    // This asks _damage directly, past the decorators, so the switch has to be checked here as
    // well.
    return _switchedDamage->Disabled ? 0 : _damage->AbilitiesDamage();
}
std::int32_t HeroStats::AbilitiesDamageBoosted() const {
    return _switchedDamage->Disabled ? 0 : _damage->BoostedAbilitiesDamage();
}
float HeroStats::WeaponPushFactor() const {
    return _game.MetaContext().State().Equipment().ActualWeapon()->WeaponPushFactor();
}
float HeroStats::WeaponHitBoxModifier() const {
    return _game.MetaContext().State().Equipment().ActualWeapon()->WeaponHitBoxModifier();
}

// The default hero with the weapon that every new player gets.
void HeroStats::CompareWithDefaultHero() {
    // Only the constructor calls this, so the ratios stay as they were when the hero was made,
    // whatever abilities come.
    const auto& rules = _game.GameConfig().Logic();
    const auto& hero = rules.Heroes.Heroes.at("default");
    const auto& given = _constants.DebugWeapon;
    const auto worn = _game.MetaContext().State().Equipment().ActualWeapon();
    if (!given || !worn) throw engine::GameError("The rules name no weapon that every hero has");
    const auto& weapon = rules.Items.Items.at(configuration::RowKey(given->Item));
    // Levels count from 1 and the values from 0, so level 1 reads entry 0.
    const float weaponDamage =
        weapon.CharacteristicValue.at(given->Rarity).at(static_cast<std::size_t>(given->Level - 1));
    const auto hit = weaponDamage + static_cast<float>(hero.Attack);
    const auto damage = static_cast<float>(_permanent.DamageCombined().Get());
    // Rules that leave a value out make everybody as strong as the default hero.
    const auto ratio = [](float own, float usual) { return usual > 0 ? own / usual : 1; };

    _defaultHp = static_cast<float>(hero.Hp);
    // Damage per second is the weapon's modifier times the hit, divided by the time between shots:
    // 1.5 x 100 / 0.5 makes 300. A hero with 600 then has a ratio of 2.
    _defaultDps = ratio(weapon.WeaponModifier * hit, weapon.SecondStat1Value);
    _currentDps = ratio(_permanent.DamageWeaponModifier().Get() * damage, worn->WeaponShotReloadTime());
    _dpsRatio = ratio(_currentDps, _defaultDps);
    _hpRatio = ratio(static_cast<float>(_permanent.HPMatched()), _defaultHp);
    // Compares one hit alone, without the weapon's modifier or reload time.
    _damageRatio = ratio(damage, hit);
}

void HeroStats::ResetCharacter(bool keepWounds) {
    // Update has no case for the speed of bullets, so it changes only with a reset.
    _bulletsSpeed->SetValue(_game.MetaContext().State().Equipment().ActualWeapon()->WeaponProjectileSpeed());
    if (!keepWounds) {
        // Cleared before the loop, because UpdateHealth works on the health that it finds.
        _hp->SetHp(0);
        _hp->SetMaxHp(0);
    }
    // The loop covers the characteristics numbered from 0 to LightningDamageFactor. One added
    // after it needs this bound moved, or a reset leaves it out.
    const int last = static_cast<int>(PlayerCharacteristic::LightningDamageFactor);
    for (int at = 0; at <= last; ++at) Update(static_cast<PlayerCharacteristic>(at));
}

void HeroStats::UpdatePlayerCharacteristics(std::span<const PlayerCharacteristic> characteristics) {
    for (const auto characteristic : characteristics) Update(characteristic);
}

void HeroStats::UpdateHealth() {
    game::Update(*_hp, _abilities, _game.AbilitiesService(), _permanent.HPBase());
}

template <class TModifier>
float HeroStats::Sum(float TModifier::*value) const {
    return _game.AbilitiesService().Sum(value, _abilities);
}

void HeroStats::Update(PlayerCharacteristic characteristic) {
    const auto& service = _game.AbilitiesService();
    switch (characteristic) {
        case PlayerCharacteristic::HealthValue:
        case PlayerCharacteristic::HealthModifier: return UpdateHealth();
        // These six share one computation, so a reset may repeat it. It has to set the damage
        // anew, not add to it.
        case PlayerCharacteristic::DamageModifier:
        case PlayerCharacteristic::DamageBoostModifier:
        case PlayerCharacteristic::DamageToTypeFactor:
        case PlayerCharacteristic::CoreDamageValueModifier:
        case PlayerCharacteristic::CriticalChance:
        case PlayerCharacteristic::CriticalDamage:
            return game::Update(*_damage, _abilities, service, _constants);
        case PlayerCharacteristic::AttackSpeed:
            return game::Update(
                *_attackSpeed, _abilities, service,
                _game.MetaContext().State().Equipment().ActualWeapon()->WeaponShotReloadTime());
        case PlayerCharacteristic::Evasion: return game::Update(*_evasion, _abilities, service);
        case PlayerCharacteristic::DamageReduction: return game::Update(*_reduction, _abilities, service);
        case PlayerCharacteristic::HealingBonus: return game::Update(*_healing, _abilities, service);
        case PlayerCharacteristic::CoreExperienceBonus:
            // Shares are added up and then put on top of 1: bonuses of 0.1 and 0.2 give 1.3, not
            // 1.32. Without such abilities the multiplier is 1.
            _experienceMultiplier = 1 + Sum(&ICombatExperienceModifier::ExperienceBonus);
            return;
        case PlayerCharacteristic::HeartsDropRate:
            _heartsDropRate = 1 + Sum(&IHeartsDropRateModifier::HeartsDropRate);
            return;
        case PlayerCharacteristic::PlayerMovementSpeed:
            return _speed->SetValue(_constants.PlayerSpeed *
                                    (1 + Sum(&IPlayerMovementSpeedModifier::PlayerMovementSpeedFactor)));
        case PlayerCharacteristic::ProjectileHoming:
            // No 1 is added here: the sum is the value itself, and without such abilities it is 0.
            return _homing->SetValue(Sum(&IProjectileHomingValueModifier::ProjectileHomingValue));
        case PlayerCharacteristic::PoisonDamageFactor:
            _poison->Value = 1 + Sum(&IPoisonDamageModifier::PoisonDamageFactor);
            return;
        case PlayerCharacteristic::IceDurationFactor:
            _ice->Value = 1 + Sum(&IIceDurationModifier::IceDurationFactor);
            return;
        case PlayerCharacteristic::FireDamageFactor:
            _fire->Value = 1 + Sum(&IFireDamageModifier::FireDamageFactor);
            return;
        case PlayerCharacteristic::LightningDamageFactor:
            _lightning->Value = 1 + Sum(&ILightningDamageModifier::LightningDamageFactor);
            return;
        default: return;  // makes the hero what he is between runs
    }
}

}  // namespace game
