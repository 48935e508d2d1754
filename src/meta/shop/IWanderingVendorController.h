#pragma once
#include "meta/Result.h"

namespace game {

class VendorRack;
class VendorSlot;

class IWanderingVendorController {
public:
    virtual ~IWanderingVendorController() = default;
    // For gems or a film. Refused for what is only sold with its rack.
    virtual Later<Awards> PurchaseSlot(VendorSlot& slot) = 0;
    // Everything on it, for money.
    virtual Later<Awards> PurchaseRack(VendorRack& rack) = 0;
    // Gems that the slot costs now.
    virtual int32_t CalcCostWithSale(const VendorSlot& slot) const = 0;
    // What it would cost without the sale.
    virtual int32_t CalcCostWithoutSale(const VendorSlot& slot) const = 0;
};

}  // namespace game
