#pragma once

#include "services/IWindow.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

class HeroState;

Window<> ExpeditionsWindow(IMainScreenCtx& main);
// What this hero brings from expeditions, and how to make it more.
Window<> ExpeditionWindow(IMainScreenCtx& main, std::shared_ptr<const HeroState> hero);

}  // namespace game
