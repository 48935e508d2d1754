#pragma once

#include "services/IWindow.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

class InnkeeperOrderState;
class WitchRecipeState;

Window<> TavernWindow(IMainScreenCtx& main);
Window<> InnkeeperWindow(IMainScreenCtx& main);
Window<> OrdersWindow(IMainScreenCtx& main);
Window<> OrderRerollWindow(IMainScreenCtx& main, std::shared_ptr<InnkeeperOrderState> order);
Window<> WitchWindow(IMainScreenCtx& main, bool choosing = false);  // at once among the recipes
Window<std::shared_ptr<const WitchRecipeState>> RecipesWindow(IMainScreenCtx& main);  // null: none chosen

// Introduces somebody or something new, once.
enum class DialogSplashType { Innkeeper, Witch, Leaderboards };
Window<> IntroductionWindow(IMainScreenCtx& main, DialogSplashType type);

}  // namespace game
