/*
 * Derives from rules, coins and raid progress which recipes can be brewed and how many of those
 * are new to the player. Each recipe has a craftable flag at the same index, and a recipe counts
 * as new while its flag is set and its id is missing from _known. LookAtRecipes adds ids to
 * _known, a change of the flag takes them out again, and Store and Restore carry that list over.
 */
#include "profile/tavern/WitchState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "profile/currency/CurrencyState.h"

namespace game {
namespace {

std::vector<std::shared_ptr<const WitchRecipeState>> MakeRecipes(
    const configuration::LogicalConfiguration& rules, const InventoryState& inventory,
    const framework::ReadOnlyProperty<int32_t>& raid) {
    std::vector<std::shared_ptr<const WitchRecipeState>> recipes;
    for (const auto& [id, row] : rules.Tavern.WitchRecipes) {
        recipes.push_back(std::make_shared<const WitchRecipeState>(row, inventory, raid));
    }
    return recipes;
}

}  // namespace

// The raid index counts from 0 and the rule from 1: with WitchUnlocksWithRaid at 3, index 2 gives
// 2 + 1 >= 3 and opens the witch. CountNew reads _recipes, _craftable and _known, so _new must
// stay declared after them.
WitchState::WitchState(const configuration::LogicalConfiguration& rules, const InventoryState& inventory,
                       const CurrencyState& currency,
                       const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex)
    : _recipes(MakeRecipes(rules, inventory, maximumAvailableRaidIndex)),
      _available(
          Derive([from = rules.Constants.WitchUnlocksWithRaid](int32_t raid) { return raid + 1 >= from; },
                 maximumAvailableRaidIndex)),
      _craftable(WatchCraftable(currency)),
      _new(CountNew()) {
    for (std::size_t i = 0; i < _recipes.size(); ++i) {
        // The flag's new value is ignored: losing or regaining the means to brew both forget the
        // id, so a recipe that becomes craftable again counts as new.
        _craftable[i].SubscribeChanges(*this, [this, &id = _recipes[i]->Configuration().Id](bool) {
            auto known = _known.Get();
            if (std::erase(known, id) > 0) _known.Set(std::move(known));
        });
    }
}

std::vector<framework::ReadOnlyProperty<bool>> WitchState::WatchCraftable(
    const CurrencyState& currency) const {
    std::vector<framework::ReadOnlyProperty<bool>> craftable;
    for (const auto& recipe : _recipes) {
        craftable.push_back(Derive(
            [price = recipe->Configuration().SoftCurrencyCost](bool selectable, bool costs, int32_t coins) {
                return selectable && (!costs || coins >= price);
            },
            recipe->CanBeSelected(), recipe->HaveCost(), currency.Soft()));
    }
    return craftable;
}

framework::ReadOnlyProperty<int32_t> WitchState::CountNew() const {
    std::vector<framework::ReadOnlyProperty<bool>> isNew;
    for (std::size_t i = 0; i < _recipes.size(); ++i) {
        isNew.push_back(Derive(
            [&id = _recipes[i]->Configuration().Id](bool craftable, const std::vector<std::string>& known) {
                return craftable && std::ranges::find(known, id) == known.end();
            },
            _craftable[i], _known));
    }
    return DeriveFromAll(
        [](auto& flags) {
            return static_cast<int32_t>(std::ranges::count_if(flags, [](auto& flag) { return flag.Get(); }));
        },
        std::move(isNew));
}

void WitchState::LookAtRecipes() {
    auto known = _known.Get();
    for (std::size_t i = 0; i < _recipes.size(); ++i) {
        const auto& id = _recipes[i]->Configuration().Id;
        if (_craftable[i].Get() && std::ranges::find(known, id) == known.end()) known.push_back(id);
    }
    // Set once with the finished copy, not once per recipe.
    _known.Set(std::move(known));
}

}  // namespace game
