#pragma once
#include <memory>
#include <vector>

#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/snapshots/WitchSnapshot.h"
#include "profile/tavern/WitchRecipeState.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

class CurrencyState;

// The witch of the tavern brews potions from hides.
class WitchState final : public framework::ADisposable, public IPersistentState<WitchSnapshot> {
public:
    WitchState(const configuration::LogicalConfiguration& rules, const InventoryState& inventory,
               const CurrencyState& currency,
               const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex);

    const framework::ReadOnlyProperty<bool>& Available() const { return _available; }
    // In the order of the rules.
    const std::vector<std::shared_ptr<const WitchRecipeState>>& Recipes() const { return _recipes; }
    const framework::ReadOnlyProperty<int32_t>& RecipesAvailableForCraft() const { return _craftable; }

    WitchSnapshot Store() const override { return {}; }
    void Restore(const WitchSnapshot*) override {}

private:
    framework::ReadOnlyProperty<int32_t> CountCraftable(const CurrencyState& currency) const;

    std::vector<std::shared_ptr<const WitchRecipeState>> _recipes;
    framework::ReadOnlyProperty<bool> _available;
    framework::ReadOnlyProperty<int32_t> _craftable;
};

}  // namespace game
