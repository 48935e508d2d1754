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
    // Those that can be brewed now, and that the player hasn't looked at since.
    const framework::ReadOnlyProperty<int32_t>& NewRecipes() const { return _new; }
    void LookAtRecipes();

    WitchSnapshot Store() const override { return {_known.Get()}; }
    void Restore(const WitchSnapshot* snapshot) override {
        _known.Set(snapshot ? snapshot->KnownRecipes : std::vector<std::string>());
    }

private:
    std::vector<framework::ReadOnlyProperty<bool>> WatchCraftable(const CurrencyState& currency) const;
    framework::ReadOnlyProperty<int32_t> CountNew() const;

    std::vector<std::shared_ptr<const WitchRecipeState>> _recipes;
    framework::ReadOnlyProperty<bool> _available;
    std::vector<framework::ReadOnlyProperty<bool>> _craftable;  // as the recipes
    framework::ReactiveProperty<std::vector<std::string>> _known;
    framework::ReadOnlyProperty<int32_t> _new;
};

}  // namespace game
