#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "configuration/rules/ItemKinds.h"
#include "engine/core/Describe.h"
#include "profile/Enumerations.h"

namespace game {

struct SlotSnapshotEntry {
    int32_t SoftCount = 0;
    std::string ItemName;
    int32_t ItemCount = 0;
    configuration::ItemRarity Rarity = configuration::ItemRarity::Common;
    std::string MaterialName;
    int32_t MaterialCount = 0;
    int32_t TabletsCount = 0;
    int32_t GemsCost = 0;
    WanderingVendorLotType LotType = WanderingVendorLotType::FOR_ADS;
    bool Purchased = false;
    int32_t Sale = 0;  // percent
    bool BuyWithRack = false;
    bool IsFixedPrice = false;
};
DESCRIBE(SlotSnapshotEntry, SoftCount, ItemName, ItemCount, Rarity, MaterialName, MaterialCount, TabletsCount,
         GemsCost, LotType, Purchased, Sale, BuyWithRack, IsFixedPrice)

struct RackSnapshotEntry {
    std::string Name;
    int32_t Index = 0;
    int32_t Sale = 0;  // percent
    bool Purchased = false;
    std::vector<SlotSnapshotEntry> Slots;
};
DESCRIBE(RackSnapshotEntry, Name, Index, Sale, Purchased, Slots)

struct WanderingVendorSnapshotNew {
    int64_t InitDate = 0;
    int64_t StartIn = 0;
    int64_t EquipGeneratedTime = 0;  // written 0, like the next
    int64_t FuseGeneratedTime = 0;
    std::optional<std::vector<RackSnapshotEntry>> Racks;
};

DESCRIBE(WanderingVendorSnapshotNew, InitDate, StartIn, EquipGeneratedTime, FuseGeneratedTime, Racks)

}  // namespace game
