/*
 * Sells the packs of the daily and the weekly rotation, through the store or, for free ones, after
 * an ad. PurchasePack checks the pack and fixes its goods and end time before anything is started.
 * The store's way ends in the handler registered by the constructor, the ad's way in a callback,
 * and both give the goods through Give.
 */
#include "meta/shop/DailyPacksController.h"

#include "configuration/constants/Constants.h"
#include "meta/MetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "meta/shop/StorePurchases.h"
#include "profile/MetaState.h"
#include "profile/packs/DailyPacksState.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {

using namespace configuration::Constants;

DailyPacksController::DailyPacksController(MetaContext& meta, StorePurchases& purchases)
    : AMetaController(meta), _purchases(purchases) {
    // The key has to be the one PurchasePack passes to Buy, or the purchase wouldn't find its way
    // back here.
    purchases.Register("daily-pack", [this](const PurchaseNote& note, const Awards& goods) {
        // The mark depends on the offer still standing, but the goods are given either way.
        if (_purchases.IsStillOffered(note)) Profile.DailyPacks->SetPurchasedStatus(note.Row, true);
        return Give(note.Row, note.ProductId, goods);
    });
}

Later<Awards> DailyPacksController::PurchasePack(DailyPack& pack) {
    const auto& row = pack.Configuration();
    // Packs are made anew each day, also while the player looks at them.
    const auto refusal = [this, name = row.Name]() -> std::optional<Refusal> {
        // The pack is looked up again by name at each call, and the first match decides. A name in
        // neither rotation is Unavailable.
        for (const auto* packs : {&Profile.DailyPacks->Daily(), &Profile.DailyPacks->Weekly()}) {
            for (const auto& offered : packs->Current()) {
                if (offered->Configuration().Name != name) continue;
                if (offered->Purchased().Get()) return Refusal::AlreadyDone;
                return std::nullopt;
            }
        }
        return Refusal::Unavailable;
    };
    if (const auto why = refusal()) return Now<Awards>(*why);
    const Awards goods = Profile.DailyPacks->GetReward(row.Name);
    const bool isDaily = row.Type == configuration::DailyPacksType::daily;
    const int64_t ends =
        (isDaily ? Profile.DailyPacks->Daily() : Profile.DailyPacks->Weekly()).ResetsIn().Get();
    if (!pack.IsFree())
        return _purchases.Buy({row.InAppName, "daily-pack", row.Name, StoreAwards(goods), ends});
    // Asked before the ad, so that nobody watches one for goods that can't be given.
    if (!Meta.Common().CanGive(goods)) return Now<Awards>(Refusal::Unavailable);
    return AfterAd(AdPlacements::DAILY_PACKS, [this, refusal, &row, goods, ends]() -> Result<Awards> {
        // A film may last into the next day, which has a pack of its own.
        if (Meta.Time().Get().Timestamp() < ends) {
            // The same pack may have been taken while the ad was running, so the first check isn't
            // enough.
            if (const auto why = refusal()) return *why;
            Profile.DailyPacks->SetPurchasedStatus(row.Name, true);
        }
        return Give(row.Name, "", goods);
    });
}

Awards DailyPacksController::Give(const std::string& name, const std::string& product, const Awards& goods) {
    Tell([name](auto& to) { to.TrackDailyPack(name); });
    return Meta.Common().ProcessAwards(goods, AssetSource::DAILY_PACK, product, false);
}

}  // namespace game
