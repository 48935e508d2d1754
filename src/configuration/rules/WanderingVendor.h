#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "configuration/rules/ItemKinds.h"
#include "configuration/rules/RewardType.h"
#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

// The vendor's racks, the slots on them and the groups their rewards are drawn from.
struct WanderingVendorTable {
    struct WonderingRack {
        std::string Name;
        int32_t SlotAmount = 0;
        bool PayForAllRack = false;
        std::string RackLot;  // in-app product of the whole rack
        std::string RackLotWithoutSale;
        int32_t RackSalePercent = 0;
        int32_t Index = 0;
    };

    struct WonderingSlot {
        std::string Name;
        std::string RackName;
        int32_t SlotIndex = 0;
        std::string RewardGroups;
        bool IsFusePriority = false;
        float FirstFuseProb = 0;
        float NextFuseProb = 0;
        bool IsAmunitionPriority = false;
        float FirstAmunitionProb = 0;
        float NextAmunitionProb = 0;
        int32_t SalePercent = 0;
        bool ForAds = false;
        std::string FuseRaritySettings;    // Rarity:chance:lowest price:highest price, separated by |
        std::string FuseItemTypePriority;  // item types separated by commas, most wanted first
        int32_t Cohort = 0;
    };

    struct WonderingGroupReward {
        std::string Name;
        std::string GroupName;
        configuration::RewardType RewardType = configuration::RewardType::soft;
        int32_t MinCount = 0;
        int32_t MaxCount = 0;
        bool ScaleAmounttByUserLevel = false;
        float GemsForOneAmount = 0;
        int32_t CommonCost = 0;  // gems
        int32_t GreatCost = 0;
        int32_t RareCost = 0;
        int32_t EpicCost = 0;
    };

    std::vector<WonderingRack> WonderingRacks;
    std::vector<WonderingSlot> WonderingSlots;
    std::vector<WonderingGroupReward> WonderingGroupRewards;
};

struct WanderingFuseSetting {
    ItemRarity Rarity = ItemRarity::Common;
    float Propability = 0;
    int32_t PriceFrom = 0;
    int32_t PriceTo = 0;
};

struct WanderingVendorConfiguration {
    engine::OrderedMap<std::string, WanderingVendorTable::WonderingRack> Racks;
    engine::OrderedMap<std::string, WanderingVendorTable::WonderingSlot> Slots;
    engine::OrderedMap<std::string, WanderingVendorTable::WonderingGroupReward> Rewards;

    engine::OrderedMap<std::string, engine::OrderedMap<ItemRarity, WanderingFuseSetting>> FuseSettingsLookup;
    engine::OrderedMap<std::string, std::vector<ItemType>> ItemTypeFusePriority;  // every slot has an entry

    // Reads the slots' fuse texts. Fails when one slot lists a rarity twice.
    void Derive();
};

DESCRIBED(WanderingVendorTable::WonderingRack)
DESCRIBED(WanderingVendorTable::WonderingSlot)
DESCRIBED(WanderingVendorTable::WonderingGroupReward)
DESCRIBED(WanderingVendorTable)
DESCRIBED(WanderingFuseSetting)
DESCRIBED(WanderingVendorConfiguration)

}  // namespace configuration
