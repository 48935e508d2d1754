/*
 * Sells promotions and tells what is in them. GetRewards reads the goods from the row and checks
 * them against its group; PurchasePromotion relies on it and refuses when it comes back empty. A
 * price in money goes through StorePurchases to the "promotion" handler, other prices are settled
 * at once inside Do. Either way the promotion is marked as purchased, if it is still active,
 * before its awards are processed.
 */
#include "meta/shop/PromotionsController.h"

#include <algorithm>
#include <type_traits>

#include "configuration/constants/Constants.h"
#include "engine/core/Log.h"
#include "meta/MetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "meta/heroes/MetaHeroesController.h"
#include "meta/shop/PreviousPrice.h"
#include "meta/shop/StorePurchases.h"
#include "profile/MetaState.h"
#include "profile/promotions/PromotionsState.h"
#include "profile/shop/ShopState.h"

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
    // The entry must be the very object that is active now; an old one with the same id is
    // refused.
    if (Profile.Promotions->FindActive(row.Id).get() != &entry) return Now<Awards>(Refusal::Unavailable);
    const Awards goods = GetRewards(entry);
    if (goods.empty()) return Now<Awards>(Refusal::Unknown);
    // True only if every award is a hero the player owns; one other award is enough to allow the
    // sale. An empty list would pass this test as well, so it is refused above.
    const bool isNothingNew = std::ranges::all_of(goods, [this](const Award& award) {
        const auto* hero = std::get_if<HeroAward>(&award);
        return hero && Meta.Heroes().Owns(*hero);
    });
    if (isNothingNew) return Now<Awards>(Refusal::AlreadyDone);
    if (!entry.CostInApp().empty())
        return _purchases.Buy({entry.CostInApp(), "promotion", row.Id, StoreAwards(goods)});
    return Now(Do([&]() -> Result<Awards> {
        const bool isFree = row.CostHard < 1 && row.CostSoft < 1;
        // Only a promotion with a price is held back here; a free one goes on without this check.
        if (!isFree && !Meta.Common().CanGive(goods)) return Refusal::Unavailable;
        Result<> paid;
        if (row.CostHard >= 1) {
            paid = Meta.Common().WithdrawHard(row.CostHard, HardCurrencyConsumers::PROMOTION);
        } else if (row.CostSoft >= 1) {
            paid = Meta.Common().WithdrawSoft(row.CostSoft, SoftCurrencyConsumers::PROMOTION);
        }
        // When the promotion is free, nothing has been withdrawn and the result still has its
        // initial success.
        if (!paid) return paid.Why();
        Profile.Promotions->MarkAsPurchased(entry);
        // A mixed promotion can pass the test above with an owned hero in it, so such heroes are
        // exchanged before the goods are given.
        return Meta.Common().ProcessAwards(Meta.Heroes().InPlaceOfOwned(goods), AssetSource::PROMOTION,
                                           row.Id, false);
    }));
}

namespace {

// Empty when the goods suit the group.
std::string FaultOf(const configuration::PromotionsTable::Entry& row, const Awards& goods) {
    using enum configuration::PromotionGroup;
    // The award type is passed as an empty value, so the template argument can be deduced in a
    // plain call.
    const auto isOne = [&]<class TAward>(std::type_identity<TAward>) {
        return goods.size() == 1 && std::holds_alternative<TAward>(goods.front());
    };
    switch (row.Group) {
        case Gold:
            return isOne(std::type_identity<SoftCurrencyAward>()) ? "" : "Incorrect award for gold promotion";
        case Hard:
            return isOne(std::type_identity<HardCurrencyAward>()) ? "" : "Incorrect award for hard promotion";
        case Materials:
            return isOne(std::type_identity<MaterialAward>()) ? "" : "Incorrect award for material promotion";
        case Hero:
            if (goods.size() != 1) return "Invalid count of awards for hero promotion";
            return std::holds_alternative<HeroAward>(goods[0])
                       ? ""
                       : "Award " + row.Rewards[0] + " is not a hero award";
        case Weapon: return goods.size() == 2 ? "" : "Invalid count of awards for weapon promotion";
        // Only the second award has a required type here; the first and any after it are free.
        case StarterPack:
            if (goods.size() < 2) return "Incorrect count of Starter Pack rewards";
            return std::holds_alternative<MaterialAward>(goods[1])
                       ? ""
                       : "Invalid starter pack second materials award";
        case Chests: return goods.empty() ? "Invalid count of awards for chests promotion" : "";
    }
    return "Unknown group of promotions";
}

// The shop gives more coins to a player of a higher level: as many as there for the price before the
// discount.
void FollowShop(const configuration::PromotionsTable::Entry& row, const ShopState& shop, int32_t& coins) {
    // With a cost of 100 gems at 50 percent off, the old price is 200. A lot of 1000 coins for 50
    // gems then makes 200 * 1000 / 50 = 4000 coins. A promotion of 3000 is raised to that, one of
    // 5000 keeps its own.
    const int64_t gems = PreviousPrice(row.CostHard, row.Discount);
    for (const auto& lot : shop.SoftCurrencyLots()) {
        // Multiplied in 64 bits before dividing, which keeps the precision; a lot without a cost
        // counts as 1 to avoid dividing by zero.
        const int64_t value = gems * lot.Value.Get() / std::max(1, lot.Configuration.Cost);
        coins = std::max(coins, static_cast<int32_t>(std::min<int64_t>(value, INT32_MAX)));
    }
}

}  // namespace

Awards PromotionsController::GetRewards(const PromotionEntryState& entry) const {
    const auto& row = entry.Configuration();
    Awards goods = Meta.Common().GetAwards(row.Rewards);
    const std::string fault = FaultOf(row, goods);
    if (fault.empty()) {
        // The check has shown that there is exactly one award and that it is coins, so std::get
        // can't throw. The count is changed in place.
        if (row.Group == configuration::PromotionGroup::Gold)
            FollowShop(row, *Profile.Shop, std::get<SoftCurrencyAward>(goods.front()).Count);
        return goods;
    }
    engine::Log::Error(fault);
    engine::Log::Error("The rewards of the promotion " + row.Id + " don't suit its group");
    return {};
}

void PromotionsController::MarkAsPoppedUp(PromotionEntryState& entry) {
    DoUnsaved([&] { Profile.Promotions->MarkAsPoppedUp(entry); });
}

}  // namespace game
