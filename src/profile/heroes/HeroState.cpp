/*
 * Turns a hero's row in the rules into live values. Attack, health, upgrade cost and the unlocking
 * of abilities are all derived from the one level property, so a new level is enough to change
 * them together. The derived values keep references to the rules, which therefore have to outlive
 * the hero.
 */
#include "profile/heroes/HeroState.h"

#include <algorithm>

#include "configuration/constants/Constants.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"
#include "framework/collections/Collections.h"
#include "profile/LastReached.h"

namespace game {
namespace {

using namespace configuration;

// A name that can't be parsed becomes ForwardShot, which AbilitiesOf skips as no ability.
PlayerAbilityId Ability(const std::string& name) {
    return engine::ParseEnum<PlayerAbilityId>(name).value_or(PlayerAbilityId::ForwardShot);
}

// The constructor calls this before it derives the upgrade cost, so CostAfter can count on at
// least one row.
int32_t HighestLevel(const std::vector<HeroesTable::HeroUpgrade>& levels) {
    if (levels.empty()) throw engine::GameError("The rules have no hero levels");
    return std::ranges::max(levels, {}, &HeroesTable::HeroUpgrade::Level).Level;
}

// Level 1 has the bare start value: 100 with 10 per level gives 140 at level 5. The sum is made in
// 64 bits and clamped, so extreme rules or levels don't wrap around.
int32_t Grown(int32_t start, int32_t perLevel, int32_t level) {
    const int64_t value = start + int64_t{perLevel} * (int64_t{level} - 1);
    return static_cast<int32_t>(std::clamp<int64_t>(value, INT32_MIN, INT32_MAX));
}

// The row of the next level or the nearest one below it; without either the highest of all.
HeroUpgradeCost CostAfter(const std::vector<HeroesTable::HeroUpgrade>& levels, int32_t level) {
    const auto* row = LastReached(levels, engine::AddSaturated(level, 1), &HeroesTable::HeroUpgrade::Level);
    if (!row || row->Level < 1)
        row = &*std::ranges::max_element(levels, {}, &HeroesTable::HeroUpgrade::Level);
    return {row->CostTablet, row->CostGold};
}

std::vector<HeroAbility> AbilitiesOf(const LogicalConfiguration& rules, const HeroesTable::Hero& row,
                                     const framework::ReadOnlyProperty<int32_t>& heroLevel) {
    const auto& unlocks = rules.Constants.HeroAbilitiesUnlocks;
    std::vector<HeroAbility> abilities;
    for (const std::string& name : row.AvailableAbilities) {
        // Unlock levels go by position among the accepted abilities, so a skipped name uses none
        // up. With unlocks at 2, 5 and 9, a known, an unknown and a known name give abilities at 2
        // and 5. Names beyond the last unlock level are dropped.
        if (abilities.size() == unlocks.size()) break;
        const PlayerAbilityId id = Ability(name);
        const auto* known = rules.Abilities.AbilitiesLookup.Find(Constants::AbilityKey(id));
        if (id == PlayerAbilityId::ForwardShot || !known) continue;
        const int32_t unlocksAt = unlocks[abilities.size()];
        abilities.push_back({id, (*known)->IsCommon, unlocksAt,
                             Derive([unlocksAt](int32_t level) { return level >= unlocksAt; }, heroLevel)});
    }
    return abilities;
}

}  // namespace

HeroState::HeroState(const LogicalConfiguration& rules, const HeroesTable::Hero& row)
    : _row(row),
      _specialAbility(Ability(row.Ability)),
      _maximumLevel(HighestLevel(rules.Heroes.HeroesLevels)),
      _attack(Derive([&row](int32_t level) { return Grown(row.Attack, row.AttackBonus, level); }, _level)),
      _hp(Derive([&row](int32_t level) { return Grown(row.Hp, row.HpBonus, level); }, _level)),
      _upgradeCost(Derive(
          [&levels = rules.Heroes.HeroesLevels](int32_t level) { return CostAfter(levels, level); }, _level)),
      _abilities(AbilitiesOf(rules, row, _level)) {}

// Leaves the level at 1, not 0, since Grown counts its bonuses from there.
void HeroState::Reset() {
    SetOwned(false);
    SetLevel(1);
}

}  // namespace game
