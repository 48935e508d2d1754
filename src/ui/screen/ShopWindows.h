#pragma once
#include "configuration/rules/ItemKinds.h"
#include "profile/Award.h"
#include "services/IWindow.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

Window<> EnergyWindow(IMainScreenCtx& main);
// Changes gems into just the coins that are missing. True: the player did. `required`: all coins that are
// needed, with those that the player has.
Window<bool> MoreCoinsWindow(IMainScreenCtx& main, std::int32_t required);
// Sells gems to a player who has too few of them, in the menu or in a run. True: they bought some.
Window<bool> MoreGemsWindow(IWindowContext& context, IGameCtx& game, framework::Action earn = nullptr);
// Hands over what was in a chest, which the player owns already. `offersNext`: a button opens one more.
Window<> ChestWindow(IMainScreenCtx& main, configuration::Chest chest, Awards contents, bool offersNext);
// What the next one will hold, and how likely.
Window<> ChestOddsWindow(IMainScreenCtx& main, configuration::Chest chest);
// In the menu, or in a run.
Window<> PotionShopWindow(IShopContext& shop);

}  // namespace game
