#pragma once
#include <vector>

#include "configuration/rules/Tavern.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

class InventoryState;

// How many hides something costs, and how many of them the player has.
struct HidesCostState {
    int32_t Have = 0;
    int32_t Required = 0;

    bool IsCovered() const { return Have >= Required; }
    bool operator==(const HidesCostState&) const = default;
};

// Follows the player's hides. Those that the inventory doesn't know cost nothing.
framework::ReadOnlyProperty<HidesCostState> WatchHides(
    const std::vector<configuration::TavernTable::HideCost>& cost, const InventoryState& inventory);

}  // namespace game
