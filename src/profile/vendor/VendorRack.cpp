/*
 * Turns a stored slot entry into the award it stands for, and gathers the awards of a rack slot by
 * slot.
 */
#include "profile/vendor/VendorRack.h"

namespace game {

// Where several things are named, the last counts.
std::optional<Award> VendorSlot::AwardOf(const SlotSnapshotEntry& entry) {
    if (entry.TabletsCount > 0) return TabletAward{entry.TabletsCount};
    if (entry.MaterialCount > 0) return MaterialAward{entry.MaterialName, entry.MaterialCount};
    if (entry.SoftCount > 0) return SoftCurrencyAward{entry.SoftCount};
    // ItemCount is just a switch here: 3 gives the same single award as 1.
    if (entry.ItemCount > 0) return ItemAward{entry.ItemName, entry.Rarity};
    return std::nullopt;
}

Awards VendorRack::GetReward() const {
    Awards awards;
    for (const auto& slot : _slots) awards.push_back(slot->Award());
    return awards;
}

}  // namespace game
