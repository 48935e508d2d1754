/*
 * Defines the shop's page as null and its windows as Missing, each with its own name, whatever
 * chest or contents are passed in.
 */
#include "ui/window/MissingWindow.h"
#include "ui/window/Pages.h"
#include "ui/window/ShopWindows.h"

namespace game {

std::shared_ptr<IPage> ShopPage(IMainScreenCtx&) { return nullptr; }
Window<> ChestWindow(IMainScreenCtx&, configuration::Chest, Awards, bool) { return Missing{"chest"}; }
Window<> ChestOddsWindow(IMainScreenCtx&, configuration::Chest) { return Missing{"chest-odds"}; }
Window<> PotionShopWindow(IMainScreenCtx&) { return Missing{"potion-shop"}; }

}  // namespace game
