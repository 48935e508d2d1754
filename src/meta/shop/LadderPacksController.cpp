/*
 * Sells the ladder's packs. PurchasePack settles a pack that is free or costs gems at once inside
 * Do, and hands one for money to StorePurchases as a note. The handler registered under
 * "ladder-pack" then gives the goods of that note. Both ways end in Give, which tells analytics
 * and processes the awards.
 */
#include "meta/shop/LadderPacksController.h"

#include <algorithm>

#include "configuration/constants/Constants.h"
#include "meta/MetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "meta/shop/StorePurchases.h"
#include "profile/MetaState.h"
#include "profile/packs/LadderPacksState.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {

using namespace configuration::Constants;

LadderPacksController::LadderPacksController(MetaContext& meta, StorePurchases& purchases)
    : AMetaController(meta), _purchases(purchases) {
    purchases.Register("ladder-pack", [this](const PurchaseNote& note, const Awards& goods) {
        // A payment may come through after the ladder has changed. Then no pack is marked, but the
        // goods that were paid for are still given.
        if (_purchases.IsStillOffered(note)) Profile.LadderPacks->SetPurchasedStatus(note.Row, true);
        return Give(note.Row, note.ProductId, goods);
    });
}

bool LadderPacksController::IsOffered(const LadderPack& pack) const {
    // Compares addresses, not names, so a pack object that has left the list is refused even if a
    // new one has the same row.
    return std::ranges::any_of(Profile.LadderPacks->Packs(),
                               [&](auto& offered) { return offered.get() == &pack; });
}

Later<Awards> LadderPacksController::PurchasePack(LadderPack& pack) {
    if (!IsOffered(pack)) return Now<Awards>(Refusal::Unavailable);
    if (pack.Purchased().Get()) return Now<Awards>(Refusal::AlreadyDone);
    if (!pack.Available().Get() || pack.Locked().Get()) return Now<Awards>(Refusal::Unavailable);
    const auto& row = pack.Configuration();
    const Awards goods = Profile.LadderPacks->GetReward(row.Name);
    // Free comes first, then gems; money is asked only when neither applies.
    if (!row.IsFree && row.GemsCost <= 0) {
        if (row.InAppName.empty()) return Now<Awards>(Refusal::Unavailable);
        // An absolute time: at 1000 with 600 left it is 1600.
        const int64_t ends = Meta.Time().Get().Timestamp() + Profile.LadderPacks->ResetsIn().Get();
        return _purchases.Buy({row.InAppName, "ladder-pack", row.Name, StoreAwards(goods), ends});
    }
    return Now(Do([&]() -> Result<Awards> {
        if (!row.IsFree) {
            // Checked before the withdrawal, so that gems aren't taken for goods that can't be
            // given.
            if (!Meta.Common().CanGive(goods)) return Refusal::Unavailable;
            const auto paid = Meta.Common().WithdrawHard(row.GemsCost, HardCurrencyConsumers::LADDER);
            if (!paid) return paid.Why();
        }
        Profile.LadderPacks->SetPurchasedStatus(row.Name, true);
        return Give(row.Name, row.InAppName, goods);
    }));
}

Awards LadderPacksController::Give(const std::string& name, const std::string& product, const Awards& goods) {
    Tell([name](auto& to) { to.TrackDailyPack(name); });
    return Meta.Common().ProcessAwards(goods, AssetSource::LADDER_PACK, product, false);
}

}  // namespace game
