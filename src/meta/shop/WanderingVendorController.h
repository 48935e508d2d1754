#pragma once
#include "meta/AMetaController.h"
#include "meta/shop/IWanderingVendorController.h"

namespace game {

class StorePurchases;

class WanderingVendorController final : public AMetaController, public IWanderingVendorController {
public:
    WanderingVendorController(MetaContext& meta, StorePurchases& purchases);

    Later<Awards> PurchaseSlot(VendorSlot& slot) override;
    Later<Awards> PurchaseRack(VendorRack& rack) override;
    int32_t CalcCostWithSale(const VendorSlot& slot) const override;
    int32_t CalcCostWithoutSale(const VendorSlot& slot) const override;

private:
    Result<Awards> Take(const std::shared_ptr<VendorSlot>& slot);

    StorePurchases& _purchases;
};

}  // namespace game
