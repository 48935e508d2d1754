#pragma once
#include "meta/AMetaController.h"
#include "meta/Result.h"

namespace game {

class PromotionEntryState;
class StorePurchases;

class PromotionsController final : public AMetaController {
public:
    PromotionsController(MetaContext& meta, StorePurchases& purchases);

    // For money, else gems, else coins, whatever it asks.
    Later<Awards> PurchasePromotion(PromotionEntryState& entry);
    // What is in it. Nothing, and a line in the log, when that doesn't suit its group: then it can't be
    // shown.
    Awards GetRewards(const PromotionEntryState& entry) const;
    // It has been shown to the player unasked.
    void MarkAsPoppedUp(PromotionEntryState& entry);

private:
    StorePurchases& _purchases;
};

}  // namespace game
