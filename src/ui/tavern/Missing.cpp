#include "profile/tavern/InnkeeperOrderState.h"
#include "ui/window/MissingWindow.h"
#include "ui/window/TavernWindows.h"

namespace game {

Window<> TavernWindow(IMainScreenCtx&) { return Missing{"tavern"}; }
Window<> InnkeeperWindow(IMainScreenCtx&) { return Missing{"innkeeper"}; }
Window<> OrdersWindow(IMainScreenCtx&) { return Missing{"orders"}; }
Window<> OrderRerollWindow(IMainScreenCtx&, std::shared_ptr<InnkeeperOrderState>) {
    return Missing{"order-reroll"};
}
Window<> IntroductionWindow(IMainScreenCtx&, DialogSplashType) { return Missing{"introduction"}; }

}  // namespace game
