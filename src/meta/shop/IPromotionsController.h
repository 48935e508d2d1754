#pragma once
#include "meta/Result.h"

namespace game {

class PromotionEntryState;

class IPromotionsController {
public:
    virtual ~IPromotionsController() = default;
    // For money, else gems, else coins, whatever it asks.
    virtual Later<Awards> PurchasePromotion(PromotionEntryState& entry) = 0;
    // What is in it. Nothing, and a line in the log, when that doesn't suit its group: then it can't be
    // shown.
    virtual Awards GetRewards(const PromotionEntryState& entry) const = 0;
    // It has been shown to the player unasked.
    virtual void MarkAsPoppedUp(PromotionEntryState& entry) = 0;
};

}  // namespace game
