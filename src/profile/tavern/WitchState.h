#pragma once
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/snapshots/WitchSnapshot.h"
#include "profile/tavern/IWitchState.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

class ICurrencyState;

class WitchState final : public framework::ADisposable,
                         public IWitchState,
                         public IPersistentState<WitchSnapshot> {
public:
    WitchState(const configuration::LogicalConfiguration& rules, const IInventoryState& inventory,
               const ICurrencyState& currency,
               const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex);

    const framework::ReadOnlyProperty<bool>& Available() const override { return _available; }
    const std::vector<std::shared_ptr<const WitchRecipeState>>& Recipes() const override { return _recipes; }
    const framework::ReadOnlyProperty<int32_t>& RecipesAvailableForCraft() const override {
        return _craftable;
    }

    WitchSnapshot Store() const override { return {}; }
    void Restore(const WitchSnapshot*) override {}

private:
    framework::ReadOnlyProperty<int32_t> CountCraftable(const ICurrencyState& currency) const;

    std::vector<std::shared_ptr<const WitchRecipeState>> _recipes;
    framework::ReadOnlyProperty<bool> _available;
    framework::ReadOnlyProperty<int32_t> _craftable;
};

}  // namespace game
