#pragma once
#include "meta/AMetaController.h"
#include "meta/shop/IPromotionsController.h"

namespace game {

class StorePurchases;

class PromotionsController final : public AMetaController, public IPromotionsController {
public:
    PromotionsController(MetaContext& meta, StorePurchases& purchases);

    Later<Awards> PurchasePromotion(PromotionEntryState& entry) override;
    Awards GetRewards(const PromotionEntryState& entry) const override;
    void MarkAsPoppedUp(PromotionEntryState& entry) override;

private:
    StorePurchases& _purchases;
};

}  // namespace game
