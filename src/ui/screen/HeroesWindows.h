#pragma once

#include "services/IWindow.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

class HeroState;

// All heroes in a row; null: it begins with the one that the player has chosen.
Window<> HeroesWindow(IMainScreenCtx& main, std::shared_ptr<const HeroState> first);
Window<> HeroWindow(IMainScreenCtx& main, std::shared_ptr<const HeroState> hero);

}  // namespace game
