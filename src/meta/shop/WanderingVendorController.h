#pragma once
#include "meta/AMetaController.h"
#include "meta/Result.h"

namespace game {

class StorePurchases;
class VendorRack;
class VendorSlot;

class WanderingVendorController final : public AMetaController {
public:
    WanderingVendorController(MetaContext& meta, StorePurchases& purchases);

    // For gems or a film. Refused for what is only sold with its rack.
    Later<Awards> PurchaseSlot(VendorSlot& slot);
    // Everything on it, for money.
    Later<Awards> PurchaseRack(VendorRack& rack);
    // Gems that the slot costs now.
    int32_t CalcCostWithSale(const VendorSlot& slot) const;
    // What it would cost without the sale.
    int32_t CalcCostWithoutSale(const VendorSlot& slot) const;

private:
    Result<Awards> Take(const std::shared_ptr<VendorSlot>& slot);

    StorePurchases& _purchases;
};

}  // namespace game
