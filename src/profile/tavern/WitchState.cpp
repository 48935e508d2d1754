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

WitchState::WitchState(const configuration::LogicalConfiguration& rules, const InventoryState& inventory,
                       const CurrencyState& currency,
                       const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex)
    : _recipes(MakeRecipes(rules, inventory, maximumAvailableRaidIndex)),
      _available(
          Derive([from = rules.Constants.WitchUnlocksWithRaid](int32_t raid) { return raid + 1 >= from; },
                 maximumAvailableRaidIndex)),
      _craftable(CountCraftable(currency)) {}

framework::ReadOnlyProperty<int32_t> WitchState::CountCraftable(const CurrencyState& currency) const {
    std::vector<framework::ReadOnlyProperty<bool>> craftable;
    for (const auto& recipe : _recipes) {
        craftable.push_back(Derive(
            [price = recipe->Configuration().SoftCurrencyCost](bool selectable, bool costs, int32_t coins) {
                return selectable && (!costs || coins >= price);
            },
            recipe->CanBeSelected(), recipe->HaveCost(), currency.Soft()));
    }
    return DeriveFromAll(
        [](auto& flags) {
            return static_cast<int32_t>(std::ranges::count_if(flags, [](auto& flag) { return flag.Get(); }));
        },
        std::move(craftable));
}

}  // namespace game
