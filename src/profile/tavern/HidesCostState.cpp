/*
 * Turns a list of hide costs into one property that is computed anew from the counts in the
 * inventory.
 */
#include "profile/tavern/HidesCostState.h"

#include <algorithm>

#include "configuration/rules/RowKey.h"
#include "engine/core/Numbers.h"
#include "profile/items/InventoryState.h"

namespace game {

framework::ReadOnlyProperty<HidesCostState> WatchHides(
    const std::vector<configuration::TavernTable::HideCost>& cost, const InventoryState& inventory) {
    std::vector<framework::ReadOnlyProperty<int32_t>> owned;
    std::vector<int32_t> needed;
    for (const auto& hide : cost) {
        const auto* pocket = inventory.Hides().Find(configuration::RowKey(hide.Hide));
        if (!pocket) continue;
        // Both lists grow together, so that one index means the same hide in each.
        owned.push_back((*pocket)->Count());
        needed.push_back(hide.Count);
    }
    return DeriveFromAll(
        [needed](auto& owned) {
            HidesCostState state;
            for (std::size_t i = 0; i < needed.size(); ++i) {
                // Each hide counts only up to its own need, so a surplus of one can't pay for
                // another. For 3 of one and 2 of another, owning 5 and 1 gives 4 of 5.
                state.Have = engine::AddSaturated(state.Have, std::min(needed[i], owned[i].Get()));
                state.Required = engine::AddSaturated(state.Required, needed[i]);
            }
            return state;
        },
        std::move(owned));
}

}  // namespace game
