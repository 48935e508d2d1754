/*
 * Declares the functions that build the windows for promotions, packs, rewards and the battle pass
 * on the main screen handed to them. PromotionWindow is the one that also needs a state, shared
 * and open to change.
 */
#pragma once

#include "services/IWindow.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

class PromotionEntryState;

Window<> PromotionWindow(IMainScreenCtx& main, std::shared_ptr<PromotionEntryState> promotion);
Window<> DailyPacksWindow(IMainScreenCtx& main);
Window<> LadderWindow(IMainScreenCtx& main);
Window<> VendorWindow(IMainScreenCtx& main);
Window<> WishWindow(IMainScreenCtx& main);
Window<> TimeRewardsWindow(IMainScreenCtx& main);
Window<> BattlePassWindow(IMainScreenCtx& main);
Window<> BattlePassPurchaseWindow(IMainScreenCtx& main);
Window<> BattlePassUpgradeWindow(IMainScreenCtx& main);
Window<> NextSeasonsWindow(IMainScreenCtx& main);

// For what opens by itself to sell something: true once a day.
bool UseTodaysOffer(const IMainScreenCtx& main);

}  // namespace game
