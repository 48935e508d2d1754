#pragma once
#include "meta/Result.h"
#include "profile/Enumerations.h"
#include "profile/items/Item.h"

namespace game {

// To be shown; it is given already. Empty when there is nothing.
Awards Refund(int32_t coins, const std::string& material, int32_t count);

struct ItemDismantleOutput {
    std::string Material;
    int32_t QuantityMaterials = 0;
    int32_t QuantitySoftCurrency = 0;

    game::Awards Awards() const { return Refund(QuantitySoftCurrency, Material, QuantityMaterials); }
};

// What the upgrades of the two items that went had cost.
struct FuseOutput {
    int32_t SoftCurrency = 0;
    int32_t Materials = 0;
    std::string UpgradeMaterial;

    game::Awards Awards() const { return Refund(SoftCurrency, UpgradeMaterial, Materials); }
};

// The player's items: worn or in the bag, they are found by themselves. Equipping isn't saved by itself.
class IMetaEquipmentController {
public:
    virtual ~IMetaEquipmentController() = default;

    // None when both places of a ring or pet are taken. Other slots are named even when they are.
    virtual EquipmentSlot PickFreeEquipmentSlotForItem(IItemState& item) const = 0;
    // A place for it is empty, or it has more than what is worn there: of the same characteristic, and of two
    // rings or pets than the weaker one.
    virtual bool IsBetter(IItemState& item) const = 0;
    // Gives the item that was there, or null. Refused where such an item can't be worn.
    virtual Result<std::shared_ptr<IItemState>> EquipItem(IItemState& item, EquipmentSlot slot) = 0;
    virtual Result<> UnequipItem(EquipmentSlot slot) = 0;

    virtual Result<> UpgradeItem(IItemState& item) = 0;
    virtual bool CanUpgradeItem(IItemState& item) const = 0;  // it has a next level
    virtual bool HaveResourcesToUpgradeItem(IItemState& item) const = 0;
    // What an upgrade of so many materials really costs.
    virtual int32_t ApplyBlacksmithAbility(int32_t materials) const = 0;

    virtual Result<ItemDismantleOutput> DismantleItem(IItemState& item) = 0;
    // The same at the forge, where the daily quests count it. Refused for what the hero wears.
    virtual Result<ItemDismantleOutput> ForgeItem(IItemState& item) = 0;
    virtual ItemDismantleOutput CalculateDismantleOutput(IItemState& item) const = 0;

    // What Fuse would give back for these two.
    virtual FuseOutput CalculateFuseRefund(IItemState& target1, IItemState& target2) const = 0;
    // Three of a kind make one of the next rarity: `source`, at its level. The other two go.
    virtual Result<FuseOutput> Fuse(IItemState& source, IItemState& target1, IItemState& target2) = 0;
    // The rarity that Fuse would give; that of the source when it wouldn't.
    virtual configuration::ItemRarity CalculateFuseOutput(IItemState& source, IItemState& target1,
                                                          IItemState& target2) const = 0;
};

}  // namespace game
