#pragma once
#include "meta/Result.h"

namespace game {

class PromotionEntryState;

class IPromotionsController {
public:
    virtual ~IPromotionsController() = default;
    // For money, else gems, else coins, whatever it asks.
    virtual Later<Awards> PurchasePromotion(PromotionEntryState& entry) = 0;
    // It has been shown to the player unasked.
    virtual void MarkAsPoppedUp(PromotionEntryState& entry) = 0;
};

}  // namespace game
