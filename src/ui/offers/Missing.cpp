#include "profile/promotions/PromotionEntryState.h"
#include "ui/window/MissingWindow.h"
#include "ui/window/OffersWindows.h"

namespace game {

Window<> PromotionWindow(IMainScreenCtx&, std::shared_ptr<PromotionEntryState> promotion) {
    return Missing{promotion->Configuration().Id};
}
Window<> DailyPacksWindow(IMainScreenCtx&) { return Missing{"daily-packs"}; }
Window<> LadderWindow(IMainScreenCtx&) { return Missing{"ladder"}; }
Window<> VendorWindow(IMainScreenCtx&) { return Missing{"vendor"}; }
Window<> WishWindow(IMainScreenCtx&) { return Missing{"wish"}; }
Window<> TimeRewardsWindow(IMainScreenCtx&) { return Missing{"time-rewards"}; }
Window<> BattlePassWindow(IMainScreenCtx&) { return Missing{"battle-pass"}; }
Window<> BattlePassPurchaseWindow(IMainScreenCtx&) { return Missing{"battle-pass-purchase"}; }
Window<> BattlePassUpgradeWindow(IMainScreenCtx&) { return Missing{"battle-pass-upgrade"}; }
Window<> NextSeasonsWindow(IMainScreenCtx&) { return Missing{"next-seasons"}; }

}  // namespace game
