#pragma once
#include "configuration/rules/ItemKinds.h"
#include "profile/Award.h"
#include "ui/window/IMainScreenCtx.h"
#include "ui/window/IWindow.h"

namespace game {

class Item;

Window<> EnergyWindow(IMainScreenCtx& main);
// Changes gems into just the coins that are missing. True: the player did. `required`: all coins that are
// needed, with those that the player has.
Window<bool> MoreCoinsWindow(IMainScreenCtx& main, std::int32_t required);
// Sells gems to a player who has too few of them, in the menu or in a run. True: they bought some.
Window<bool> MoreGemsWindow(IWindowContext& context, IGameCtx& game);
// Hands over what was in a chest. `next`: which chest the button opens, if it is shown.
Window<> ChestWindow(IMainScreenCtx& main, std::vector<std::shared_ptr<const Item>> items,
                     std::vector<MaterialAward> materials, configuration::Chest next, bool showButton);
Window<> PotionShopWindow(IMainScreenCtx& main);

}  // namespace game
