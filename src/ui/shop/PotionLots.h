#pragma once
#include "ui/screen/IMainScreenCtx.h"
#include "ui/window/ShortNames.h"

namespace game {

// What the shop has of potions, as a list of `<use part="potion-lot"/>`: on its page and in a window.
void ShowPotions(Scope& scope, IShopContext& shop, List list);

}  // namespace game
