#pragma once
#include "meta/Result.h"
#include "profile/Award.h"
#include "services/IWindow.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

// What the player has just received. Heroes are celebrated elsewhere; without anything else it doesn't open.
Window<> AwardsWindow(IShopContext& shop, Awards awards);
// As AwardsWindow; then the player sets out with the heroes among them, and sees them.
framework::Promise<> Celebrate(IMainScreenCtx& main, const Awards& awards);
// What an operation has answered: what it brought, or why it was refused.
void ShowReceived(IShopContext& shop, const Result<Awards>& awards);
// A question with two answers, on any screen, by the keys of its texts. True: accepted. `loses`: who accepts
// loses something, as the colours say.
Window<bool> QuestionWindow(IWindowContext& context, std::string title, std::string description,
                            std::string accept, std::string reject, bool loses = false);
// Whoever opens it has asked CanShowRateUs.
Window<bool> RateUsWindow(IMainScreenCtx& main);
Window<> SettingsWindow(IMainScreenCtx& main);
Window<bool> LanguageWindow(IMainScreenCtx& main);  // true: another language

}  // namespace game
