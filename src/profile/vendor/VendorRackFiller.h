/*
 * Declares the filler of a vendor's rack and the view of the player it works from. One object
 * serves one rack: the lists at the end are its memory, written while slots are drawn and read to
 * keep later slots different. Nothing resets that memory as a whole, so a second rack needs a
 * second filler.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "configuration/rules/WanderingVendor.h"
#include "profile/items/Item.h"
#include "profile/snapshots/WanderingVendorSnapshotNew.h"

namespace game {

class EquipmentState;
class InventoryState;
struct ProfileServices;

// The player as the vendor sees them.
struct VendorCustomer {
    // References, so inventory and equipment must outlive the customer. Level and cohort are
    // copies, fixed for as long as it is used.
    const InventoryState& Inventory;
    const EquipmentState& Equipment;
    int32_t Level;
    int32_t Cohort;
};

// Fills one rack with what the player could use and what isn't on it yet. Made anew for each rack.
class VendorRackFiller {
public:
    using Row = configuration::WanderingVendorTable::WonderingRack;

    VendorRackFiller(const ProfileServices& services, const VendorCustomer& customer, const Row& rack);

    // Call it once: it gives its slots away.
    std::vector<SlotSnapshotEntry> Fill();

private:
    using ItemRarity = configuration::ItemRarity;
    using SlotRow = configuration::WanderingVendorTable::WonderingSlot;
    using Group = configuration::WanderingVendorTable::WonderingGroupReward;
    using Groups = std::vector<const Group*>;
    using FuseSettings = engine::OrderedMap<ItemRarity, configuration::WanderingFuseSetting>;
    using Entry = SlotSnapshotEntry;

    const SlotRow* FindRow(int32_t slot) const;
    void FillSlot(const SlotRow& row);
    const Entry* FindOffered(const Entry& entry) const;
    int32_t PeekSale();

    // ---- what is sold; an entry that sells nothing is left out
    Entry PeekReward(const SlotRow& row);
    Groups CandidateGroups(const SlotRow& row) const;
    Entry PeekItem(const SlotRow& row, const Groups& groups, const Group& group);
    static Entry Item(const std::string& name, ItemRarity rarity, int32_t cost);
    Entry OwnedItem(const IItemState& item, const SlotRow& row, const Groups& groups, const Group& group);
    Entry AnyItem(const Group& group);
    Entry PricedItem(const FuseSettings& settings, const Group& group);
    Entry Materials(const Group& group);
    Entry Tablets(const Group& group);
    Entry Soft(const Group& group) const;

    // ---- items the player has
    bool EquipCanBeFused() const;
    // Null if no item fits. A found one is noted in _items at once.
    const IItemState* FindEquipForFuse(const SlotRow& row);

    ItemRarity PeekRarity();
    ItemRarity OfferedRarity(ItemRarity rarity) const;
    int32_t FixedPrice(const FuseSettings& settings, ItemRarity rarity, int32_t amount);
    int32_t PeekAmount(const Group& group) const;
    int32_t MaterialAmount(const Group& group) const;
    bool Wins(float percent) const;

    // The filler owns none of these four, and they must outlive it.
    const ProfileServices& _services;
    const configuration::WanderingVendorConfiguration& _rules;
    const VendorCustomer& _customer;
    const Row& _rack;

    // What stands on the rack already.
    std::vector<Entry> _slots;
    // Percentages left in the present round, refilled when it is empty.
    std::vector<int32_t> _freeSales;
    // Names drawn so far, also those whose entry was then discarded.
    std::vector<std::string> _items;
    std::vector<std::string> _materials;
    // Rarities used in the present round of PeekRarity.
    std::vector<ItemRarity> _rarities;
    std::vector<configuration::RewardType> _types;
    // Prices from FixedPrice, amount included. Costs taken from reward groups aren't noted.
    std::vector<int32_t> _prices;
    // These two switch PeekItem from the First to the Next probabilities.
    bool _fuseOffered = false;
    bool _equipOffered = false;
};

}  // namespace game
