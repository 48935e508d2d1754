#pragma once
#include <algorithm>

#include "engine/core/Text.h"
#include "profile/IMetaState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"

namespace game {

// How many of an item the player has, worn or not. Three alike can be fused.
inline std::ptrdiff_t CountAlike(const IMetaState& profile, const std::string& item,
                                 configuration::ItemRarity rarity) {
    const auto isAlike = [&](const auto& other) {
        return other->Rarity().Get() == rarity && engine::SameIgnoringCase(other->Configuration().Name, item);
    };
    return std::ranges::count_if(profile.Inventory().Items(), isAlike) +
           std::ranges::count_if(profile.Equipment().Items(), isAlike);
}

}  // namespace game
