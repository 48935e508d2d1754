/*
 * Computes the hero's health and damage and both of his pets from the profile, in one pass driven
 * by Update. Abilities are gathered first, then the items, whose own abilities join the same
 * collection; the sums taken from it become flat additions and factors. Later steps read what
 * earlier ones left in the members: Combine needs the scaled extra damage, and MakePet the
 * finished equipment damage. The order within Update is therefore part of the result. Abilities
 * and extra damage start afresh in each pass, so repeating it adds nothing up.
 */
#include "meta/player/PlayerComputeState.h"

#include "abilities/AbilitiesService.h"
#include "abilities/AbilityModifiers.h"
#include "configuration/constants/Constants.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Numbers.h"
#include "profile/MetaState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/idle/IdleState.h"
#include "profile/items/EquipmentState.h"
#include "profile/talents/TalentsState.h"

namespace game {
namespace {

using configuration::AdditionalDamageTarget;
using configuration::ItemType;
using configuration::PlayerAbilityId;
using configuration::PlayerCharacteristic;
using engine::Floor;
using engine::Round;

// What an item with this characteristic does more damage to.
AdditionalDamageTarget TargetOf(PlayerCharacteristic characteristic) {
    switch (characteristic) {
        case PlayerCharacteristic::DamageValueFlying: return AdditionalDamageTarget::Flying;
        case PlayerCharacteristic::DamageValueGround: return AdditionalDamageTarget::Ground;
        case PlayerCharacteristic::DamageValueMelee: return AdditionalDamageTarget::Melee;
        case PlayerCharacteristic::DamageValueRanged: return AdditionalDamageTarget::Ranged;
        case PlayerCharacteristic::DamageValueCommon: return AdditionalDamageTarget::Common;
        case PlayerCharacteristic::DamageValueBoss: return AdditionalDamageTarget::Boss;
        // Health, plain damage and pet damage have no target of their own; TakeItems adds those to
        // its sums.
        default: return AdditionalDamageTarget::None;
    }
}

float Times(float factor, int32_t value) { return factor * static_cast<float>(value); }

}  // namespace

void PlayerComputeState::Update(const MetaState& profile, const configuration::LogicalConfiguration& rules,
                                const AbilitiesService& abilities) {
    // Reads _abilities at the time of the call, so the same sum can be higher after TakeItems than
    // before it.
    const auto sum = [&](auto member) { return abilities.Sum(member, _abilities); };

    TakeAbilities(profile);
    // Those of the items count for what is read below, but not for how strong the items are.
    const float itemFactor = sum(&IEquipmentEnhancementModifier::EquipmentBonus) + 1;
    const ItemSums items = TakeItems(profile);
    // Each target is scaled and rounded down by itself: 10 with a bonus of 0.25 gives 12.5 and so
    // 12. Combine relies on this having happened.
    for (auto& [target, damage] : _extraDamage) damage = Floor(Times(itemFactor, damage));

    const auto hero = profile.Heroes->SelectedHero().Get();
    // Without a selected hero both values are 0, and the items still count.
    const int32_t heroHp = hero ? hero->HP().Get() : 0, heroAttack = hero ? hero->Attack().Get() : 0;
    const int32_t flatHp = sum(&IHealthValueModifier::HealthValue);
    const float hpFactor = sum(&IHealthModifier::Health) + 1;
    // The item factor applies to the items alone. Items of 101 at 1.25 give 126; with a hero's
    // attack of 50 and flat damage of 24 that makes 200, and a Damage sum of 0.5 then turns it
    // into 300.
    const int32_t attack =
        Floor(Times(itemFactor, items.damage)) + heroAttack + sum(&IMetaDamageValueModifier::DamageValue);
    const int32_t damage = Round(Times(sum(&IMetaDamageModifier::Damage) + 1, attack));
    const auto weapon = profile.Equipment->ActualWeapon();

    // With a hero's 100 and items of 80 at 1.25 the base is 200. Flat health of 40 and a factor of
    // 1.5 then give 330 matched, 240 as value and 360 in total.
    _hpBase = heroHp + Floor(Times(itemFactor, items.hp));
    // The half is a whole-number division: flat health of 41 counts as 20.
    _hpMatched = Round(Times(hpFactor, _hpBase + flatHp / 2));
    _hpValue.Set(_hpBase + flatHp);
    _hpTotal.Set(Round(Times(hpFactor, _hpBase + flatHp)));
    // Has to be set before the pets are made, because MakePet reads it back from the property.
    _damageEquipment.Set(damage);
    _damageWeaponModifier.Set(weapon ? weapon->Configuration().WeaponModifier : 0);
    _damageCombined.Set(Combine(damage, rules, abilities));
    const auto pet = [&](EquipmentSlot slot) {
        return MakePet(profile.Equipment->In(slot).Get().get(), items.petDamage, rules, abilities);
    };
    // Both pets are built anew, so whoever still holds an earlier one keeps its old values.
    _pets = {pet(EquipmentSlot::Pet1), pet(EquipmentSlot::Pet2)};
    // The one result that goes back into the profile: the bonus energy of the pass and that of the
    // abilities, added up.
    profile.Idle->SetMaximumEnergyBonus(profile.BattlePass->BonusEnergy().Get() +
                                        sum(&IEnergyModifier::Energy));
}

void PlayerComputeState::TakeAbilities(const MetaState& profile) {
    _abilities.Reset();
    for (const auto& talent : profile.Talents->Entries()) {
        const int32_t level = talent->Level().Get();
        const auto ability = engine::ParseEnum<PlayerAbilityId>(talent->Ability());
        // A talent counts with its full level, so level 3 raises its ability by 3. Talents below
        // level 1, or with a name that isn't a known ability, are passed over.
        if (level >= 1 && ability) _abilities.IncreaseAbility(*ability, level);
    }
    const auto selected = profile.Heroes->SelectedHero().Get();
    for (const auto& hero : profile.Heroes->Heroes()) {
        // The selected hero is left out here because all his unlocked abilities are added below;
        // his common ones would count twice.
        if (hero == selected || !hero->Owned().Get()) continue;
        for (const auto& ability : hero->Abilities()) {
            if (ability.Unlocked.Get() && ability.IsCommon) _abilities.IncreaseAbility(ability.Ability, 1);
        }
    }
    if (!selected) return;
    // ForwardShot isn't added as a special ability, but it still counts if it is among the
    // unlocked abilities below.
    if (selected->SpecialAbility() != PlayerAbilityId::ForwardShot)
        _abilities.IncreaseAbility(selected->SpecialAbility(), 1);
    for (const auto& ability : selected->Abilities()) {
        if (ability.Unlocked.Get()) _abilities.IncreaseAbility(ability.Ability, 1);
    }
}

// Besides the returned sums this fills _extraDamage and raises _abilities, so it has to run after
// TakeAbilities, which empties them.
PlayerComputeState::ItemSums PlayerComputeState::TakeItems(const MetaState& profile) {
    ItemSums sums;
    _extraDamage = {};
    // Every flag gets an entry, even if no item adds to it: Combine reads its targets with at, and
    // the loop below adds to existing entries only.
    for (auto target : configuration::Constants::AdditionalDamageFlags) _extraDamage.Add(target, 0);
    for (const auto& item : profile.Equipment->Enumerate()) {
        // Empty places are skipped. Pets are too, since MakePet counts their value and abilities
        // for the one pet.
        if (!item || item->Configuration().Type == ItemType::Pet) continue;
        // Rounded down for each item before adding: two items of 10.7 give 20, not 21.
        const int32_t value = Floor(item->CharacteristicValue().Get());
        const auto characteristic = item->Configuration().MainCharacteristic;
        if (characteristic == PlayerCharacteristic::HealthValue) sums.hp += value;
        if (characteristic == PlayerCharacteristic::DamageValue) sums.damage += value;
        if (characteristic == PlayerCharacteristic::PetDamageValue) sums.petDamage += value;
        if (int32_t* extra = _extraDamage.Find(TargetOf(characteristic))) *extra += value;
        for (auto ability : item->Abilities().Get()) _abilities.IncreaseAbility(ability, 1);
    }
    return sums;
}

// The extra damage against each kind of target counts by how common it is.
int32_t PlayerComputeState::Combine(int32_t damage, const configuration::LogicalConfiguration& rules,
                                    const AbilitiesService& abilities) const {
    const auto& constants = rules.Constants;
    // These four alone enter the combined damage; extra damage against Common or Boss stays out of
    // it.
    const std::pair<AdditionalDamageTarget, float> shares[] = {
        {AdditionalDamageTarget::Ground, constants.AdditionalGroundDamageFactor},
        {AdditionalDamageTarget::Flying, constants.AdditionalFlyingDamageFactor},
        {AdditionalDamageTarget::Melee, constants.AdditionalMeleeDamageFactor},
        {AdditionalDamageTarget::Ranged, constants.AdditionalRangedDamageFactor}};
    const auto modifiers = abilities.GetModifiers<IDamageToTypeModifier>(_abilities);
    int32_t base = damage;
    // Damage of 200 with 40 extra against Ground and a share of 0.5 gives a base of 220.
    for (const auto& [target, share] : shares) base += Round(Times(share, _extraDamage.at(target)));
    int32_t total = base;
    for (const auto& [target, share] : shares) {
        float factor = 0;
        for (const auto& modifier : modifiers) {
            if (modifier.Type == target) factor += modifier.DamageToTypeFactor;
        }
        // Modifiers of one type add up, and each type is worked out from the same base, so they
        // don't compound. A Ground factor of 0.2 on 220 at a share of 0.5 adds 22, for 242.
        total += Round(share * Times(factor, base));
    }
    return total;
}

std::shared_ptr<const PetComputeState> PlayerComputeState::MakePet(
    const Item* pet, int32_t petDamage, const configuration::LogicalConfiguration& rules,
    const AbilitiesService& abilities) const {
    if (!pet) return nullptr;
    const auto* row = rules.Pets.Pets.Find(configuration::RowKey(pet->Configuration().PetConfiguration));
    // A pet without a row in the rules is treated like an empty place.
    if (!row) return nullptr;
    // The pet gets a copy of the hero's abilities, so what it adds below reaches neither the hero
    // nor the other pet. The row is kept by reference, so the rules have to outlive the pet.
    auto made = std::make_shared<PetComputeState>(PetComputeState{*row, PlayerAbilitiesComp(_abilities)});
    for (auto ability : pet->Abilities().Get()) made->Abilities.IncreaseAbility(ability, 1);
    const auto sum = [&](auto member) { return abilities.Sum(member, made->Abilities); };

    const int32_t base =
        Round(pet->CharacteristicValue().Get()) + sum(&IPetDamageValueModifier::PetDamageValue) +
        Round(Times(sum(&IPetPlayerDamageModifier::PetPlayerDamage), _damageEquipment.Get()));
    // The pet damage of worn items is added outside the factor. A base of 70, items of 20 and a
    // factor of 0.5 give 70 + 20 + 35 = 125.
    made->Damage = base + petDamage + Round(Times(sum(&IPetDamageFactorModifier::PetDamageFactor), base));
    made->DamageModifier = pet->Configuration().PetDamageModifier;
    return made;
}

}  // namespace game
