#pragma once
#include "meta/AMetaController.h"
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
class MetaEquipmentController final : public AMetaController {
public:
    explicit MetaEquipmentController(MetaContext& meta) : AMetaController(meta) {}

    // None when both places of a ring or pet are taken. Other slots are named even when they are.
    EquipmentSlot PickFreeEquipmentSlotForItem(IItemState& item) const;
    // A place for it is empty, or it has more than what is worn there: of the same characteristic, and of two
    // rings or pets than the weaker one.
    bool IsBetter(IItemState& item) const;
    // Gives the item that was there, or null. Refused where such an item can't be worn.
    Result<std::shared_ptr<IItemState>> EquipItem(IItemState& item, EquipmentSlot slot);
    Result<> UnequipItem(EquipmentSlot slot);

    Result<> UpgradeItem(IItemState& item);
    bool CanUpgradeItem(IItemState& item) const;  // it has a next level
    bool HaveResourcesToUpgradeItem(IItemState& item) const;
    // What an upgrade of so many materials really costs.
    int32_t ApplyBlacksmithAbility(int32_t materials) const;

    Result<ItemDismantleOutput> DismantleItem(IItemState& item);
    // The same at the forge, where the daily quests count it. Refused for what the hero wears.
    Result<ItemDismantleOutput> ForgeItem(IItemState& item);
    ItemDismantleOutput CalculateDismantleOutput(IItemState& item) const;

    // What Fuse would give back for these two.
    FuseOutput CalculateFuseRefund(IItemState& target1, IItemState& target2) const;
    // Three of a kind make one of the next rarity: `source`, at its level. The other two go.
    Result<FuseOutput> Fuse(IItemState& source, IItemState& target1, IItemState& target2);
    // The rarity that Fuse would give; that of the source when it wouldn't.
    configuration::ItemRarity CalculateFuseOutput(IItemState& source, IItemState& target1,
                                                  IItemState& target2) const;

    // Three of a kind in the bag and on the hero.
    bool CanAnyItemBeFused() const;

private:
    struct Cost {
        int32_t soft = 0;
        int32_t materials = 0;
    };
    Refusal WhyNoUpgrade(IItemState& item) const;
    // What the upgrades of an item have cost, by the prices of now.
    Cost CalculateRefund(IItemState& item) const;
    void Give(const Cost& refund, const std::string& material, const char* source);
};

}  // namespace game
