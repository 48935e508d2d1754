#pragma once
#include <vector>

#include "configuration/rules/Heroes.h"
#include "configuration/rules/PlayerAbilityId.h"
#include "framework/reactive/ReactiveProperty.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

struct HeroUpgradeCost {
    int32_t Materials = 0;  // tablets
    int32_t Coins = 0;

    bool operator==(const HeroUpgradeCost&) const = default;
};

struct HeroAbility {
    configuration::PlayerAbilityId Ability;
    bool IsCommon;  // helps the player's other heroes, too
    int32_t UnlocksAtLevel;
    framework::ReadOnlyProperty<bool> Unlocked;
};

// One hero of the rules, owned by the player or not. Only the heroes state and the controllers of the meta
// game change it; everybody else holds an IHeroState, the same object as a constant.
class HeroState {
public:
    HeroState(const configuration::LogicalConfiguration& rules, const configuration::HeroesTable::Hero& row);
    HeroState(const HeroState&) = delete;
    HeroState& operator=(const HeroState&) = delete;

    // Names, pictures, prices and offers.
    const configuration::HeroesTable::Hero& Configuration() const { return _row; }
    const std::string& Name() const { return _row.Name; }
    // ForwardShot when the hero has none.
    configuration::PlayerAbilityId SpecialAbility() const { return _specialAbility; }
    const std::vector<HeroAbility>& Abilities() const { return _abilities; }
    int32_t MaximumLevel() const { return _maximumLevel; }

    const framework::ReadOnlyProperty<bool>& Owned() const { return _owned; }
    const framework::ReadOnlyProperty<int32_t>& Level() const { return _level; }
    const framework::ReadOnlyProperty<int32_t>& Attack() const { return _attack; }
    const framework::ReadOnlyProperty<int32_t>& HP() const { return _hp; }
    // What each further level adds.
    int32_t AttackUpgrade() const { return _row.AttackBonus; }
    int32_t HPUpgrade() const { return _row.HpBonus; }
    // Of the next level; at the highest that of the last one.
    const framework::ReadOnlyProperty<HeroUpgradeCost>& UpgradeCost() const { return _upgradeCost; }

    void SetOwned(bool status) { _owned.Set(status); }
    void SetLevel(int32_t level) { _level.Set(level); }
    void Reset();

private:
    const configuration::HeroesTable::Hero& _row;
    configuration::PlayerAbilityId _specialAbility;
    int32_t _maximumLevel;
    framework::ReactiveProperty<bool> _owned;
    framework::ReactiveProperty<int32_t> _level{1};
    framework::ReadOnlyProperty<int32_t> _attack;
    framework::ReadOnlyProperty<int32_t> _hp;
    framework::ReadOnlyProperty<HeroUpgradeCost> _upgradeCost;
    std::vector<HeroAbility> _abilities;
};

using IHeroState = const HeroState;

}  // namespace game
