/*
 * Joins a recipe's row with two inputs, the highest raid the player can enter and the hides in the
 * inventory, and derives from them what the tavern shows. It has no setters: after construction
 * the properties change only through these inputs.
 */
#pragma once
#include "profile/tavern/HidesCostState.h"

namespace game {

// A potion the witch can brew. It follows the player's progress and hides by itself.
class WitchRecipeState {
public:
    using Row = configuration::TavernTable::WitchRecipe;

    // Raids are counted from 1 in the rules and from 0 in the property. With RaidUnlock 3 and
    // RaidNoCost 8 the recipe is available from index 2 on and has a cost up to index 6.
    WitchRecipeState(const Row& row, const InventoryState& inventory,
                     const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex)
        : _row(row),
          _available(
              Derive([&row](int32_t raid) { return raid + 1 >= row.RaidUnlock; }, maximumAvailableRaidIndex)),
          _haveCost(
              Derive([&row](int32_t raid) { return raid + 1 < row.RaidNoCost; }, maximumAvailableRaidIndex)),
          _cost(WatchHides(row.Cost, inventory)),
          _canBeSelected(Derive([](bool available, auto& cost) { return available && cost.IsCovered(); },
                                _available, _cost)) {}
    WitchRecipeState(const WitchRecipeState&) = delete;
    WitchRecipeState& operator=(const WitchRecipeState&) = delete;

    const Row& Configuration() const { return _row; }
    const framework::ReadOnlyProperty<bool>& Available() const { return _available; }
    const framework::ReadOnlyProperty<bool>& HaveCost() const { return _haveCost; }  // coins, too
    const framework::ReadOnlyProperty<HidesCostState>& CostState() const { return _cost; }
    const framework::ReadOnlyProperty<bool>& CanBeSelected() const { return _canBeSelected; }

private:
    // Must outlive the recipe and its properties, whose conditions read the row anew at each
    // change.
    const Row& _row;
    framework::ReadOnlyProperty<bool> _available;
    framework::ReadOnlyProperty<bool> _haveCost;
    framework::ReadOnlyProperty<HidesCostState> _cost;
    // Declared last because it is derived from _available and _cost, which have to exist by then.
    framework::ReadOnlyProperty<bool> _canBeSelected;
};

}  // namespace game
