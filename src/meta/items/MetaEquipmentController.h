#pragma once
#include "meta/AMetaController.h"
#include "meta/items/IMetaEquipmentController.h"

namespace game {

class MetaEquipmentController final : public AMetaController, public IMetaEquipmentController {
public:
    explicit MetaEquipmentController(MetaContext& meta) : AMetaController(meta) {}

    EquipmentSlot PickFreeEquipmentSlotForItem(IItemState& item) const override;
    bool IsBetter(IItemState& item) const override;
    Result<std::shared_ptr<IItemState>> EquipItem(IItemState& item, EquipmentSlot slot) override;
    Result<> UnequipItem(EquipmentSlot slot) override;

    Result<> UpgradeItem(IItemState& item) override;
    bool CanUpgradeItem(IItemState& item) const override;
    bool HaveResourcesToUpgradeItem(IItemState& item) const override;
    int32_t ApplyBlacksmithAbility(int32_t materials) const override;

    Result<ItemDismantleOutput> DismantleItem(IItemState& item) override;
    Result<ItemDismantleOutput> ForgeItem(IItemState& item) override;
    ItemDismantleOutput CalculateDismantleOutput(IItemState& item) const override;

    FuseOutput CalculateFuseRefund(IItemState& target1, IItemState& target2) const override;
    Result<FuseOutput> Fuse(IItemState& source, IItemState& target1, IItemState& target2) override;
    configuration::ItemRarity CalculateFuseOutput(IItemState& source, IItemState& target1,
                                                  IItemState& target2) const override;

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
