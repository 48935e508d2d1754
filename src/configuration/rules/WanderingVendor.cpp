/*
 * Binds the vendor's records to their sheets and turns the slots' fuse texts into lookups. Derive
 * reads nothing but Slots, so it must run after they are filled and again when they change.
 * FuseSettingsLookup goes by the slots' keys, ItemTypeFusePriority by their Name.
 */
#include "configuration/rules/WanderingVendor.h"

#include <string_view>

#include "configuration/rules/CellText.h"
#include "configuration/rules/RowNote.h"
#include "engine/core/GameError.h"
#include "engine/core/Json.h"

namespace configuration {

DESCRIPTION(WanderingVendorTable::WonderingRack, NOTE(Name, RowNameNote), SlotAmount, PayForAllRack, RackLot,
            RackLotWithoutSale, RackSalePercent, Index)
DESCRIPTION(WanderingVendorTable::WonderingSlot, NOTE(Name, RowNameNote), RackName, SlotIndex, RewardGroups,
            IsFusePriority, FirstFuseProb, NextFuseProb, IsAmunitionPriority, FirstAmunitionProb,
            NextAmunitionProb, SalePercent, ForAds, FuseRaritySettings, FuseItemTypePriority, Cohort)
DESCRIPTION(WanderingVendorTable::WonderingGroupReward, NOTE(Name, RowNameNote), GroupName, RewardType,
            MinCount, MaxCount, ScaleAmounttByUserLevel, GemsForOneAmount, CommonCost, GreatCost, RareCost,
            EpicCost)
DESCRIPTION(WanderingVendorTable, NOTE(WonderingRacks, "WonderingRacks"),
            NOTE(WonderingSlots, "WonderingSlots"), NOTE(WonderingGroupRewards, "WonderingGroupRewards"))
DESCRIPTION(WanderingFuseSetting, Rarity, Propability, PriceFrom, PriceTo)
DESCRIPTION(WanderingVendorConfiguration, Racks, NOTE(Slots, engine::Required), Rewards)

namespace {

// Exact letter case, unlike everywhere else in the rules.
template <class E>
E ParseExactly(std::string_view name) {
    for (const auto& [known, value] : engine::TypeOf<E>().template As<engine::EnumInfo>().values) {
        if (known == name) return static_cast<E>(value);
    }
    // An unknown name gives the enum's value 0 without an error, so two unknown rarities in one
    // slot count as the same one.
    return E{};
}

}  // namespace

void WanderingVendorConfiguration::Derive() {
    // Without the clearing, a second call would meet the rarities of the first and throw.
    FuseSettingsLookup.clear();
    ItemTypeFusePriority.clear();
    for (const auto& [key, slot] : Slots) {
        const auto pieces = Pieces(slot.FuseRaritySettings, "|");
        // A slot without fuse settings gets no entry, so a lookup must allow for a missing key.
        if (pieces.empty()) continue;
        auto& settings = FuseSettingsLookup[key];
        for (const std::string_view piece : pieces) {
            const auto parts = AllPieces(piece, ':');
            // "Common:0.5:10:20" gives a chance of 0.5 and prices from 10 to 20. A piece without
            // exactly four parts is skipped, and a number that can't be read becomes 0.
            if (parts.size() != 4) continue;
            const auto rarity = ParseExactly<ItemRarity>(parts[0]);
            const WanderingFuseSetting setting{rarity, ParseDecimal(parts[1]).value_or(0),
                                               ParseInteger(parts[2]).value_or(0),
                                               ParseInteger(parts[3]).value_or(0)};
            if (!settings.Add(rarity, setting)) {
                throw engine::GameError("Slot " + key + " lists a rarity twice: " + engine::ToText(rarity));
            }
        }
    }
    for (const auto& [key, slot] : Slots) {
        if (slot.Name.empty()) throw engine::GameError("Slot " + key + " has no Name");
        auto& priority = ItemTypeFusePriority[slot.Name];
        // When slots share a Name, the list of the last one replaces the earlier ones.
        priority.clear();
        for (const std::string_view piece : Pieces(slot.FuseItemTypePriority, ",")) {
            priority.push_back(ParseExactly<ItemType>(piece));
        }
    }
}

}  // namespace configuration
