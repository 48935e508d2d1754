#include "configuration/rules/WanderingVendor.h"

#include "configuration/rules/RowNote.h"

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
DESCRIPTION(WanderingVendorConfiguration, Racks, Slots, Rewards)

}  // namespace configuration
