#include "meta/shop/PromotionsController.h"

#include "configuration/constants/Constants.h"
#include "meta/common/IMetaCommonController.h"
#include "meta/shop/StorePurchases.h"
#include "profile/promotions/PromotionsState.h"

namespace game {

using namespace configuration::Constants;

PromotionsController::PromotionsController(MetaContext& meta, StorePurchases& purchases)
    : AMetaController(meta), _purchases(purchases) {
    purchases.Register("promotion", [this](const PurchaseNote& note, const Awards& goods) {
        // It may have ended since it was paid for.
        if (const auto entry = Profile.Promotions->FindActive(note.Row))
            Profile.Promotions->MarkAsPurchased(*entry);
        return Meta.Common().ProcessAwards(goods, AssetSource::PROMOTION, note.Row, false);
    });
}

Later<Awards> PromotionsController::PurchasePromotion(PromotionEntryState& entry) {
    const auto& row = entry.Configuration();
    if (Profile.Promotions->FindActive(row.Id).get() != &entry) return Now<Awards>(Refusal::Unavailable);
    const Awards goods = Meta.Common().GetAwards(row.Rewards);
    if (!entry.CostInApp().empty())
        return _purchases.Buy({entry.CostInApp(), "promotion", row.Id, StoreAwards(goods)});
    return Now(Do([&]() -> Result<Awards> {
        Result<> paid;
        if (row.CostHard >= 1) {
            paid = Meta.Common().WithdrawHard(row.CostHard, HardCurrencyConsumers::PROMOTION);
        } else if (row.CostSoft >= 1) {
            paid = Meta.Common().WithdrawSoft(row.CostSoft, SoftCurrencyConsumers::PROMOTION);
        }
        if (!paid) return paid.Why();
        Profile.Promotions->MarkAsPurchased(entry);
        return Meta.Common().ProcessAwards(goods, AssetSource::PROMOTION, row.Id, false);
    }));
}

void PromotionsController::MarkAsPoppedUp(PromotionEntryState& entry) {
    DoUnsaved([&] { Profile.Promotions->MarkAsPoppedUp(entry); });
}

}  // namespace game
