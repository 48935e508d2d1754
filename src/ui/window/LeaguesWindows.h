#pragma once

#include "ui/window/IMainScreenCtx.h"
#include "ui/window/IWindow.h"

namespace game {

struct LeagueOutcome;

Window<> LeaguesWindow(IMainScreenCtx& main);
Window<> LeagueResultWindow(IMainScreenCtx& main, const LeagueOutcome& outcome);

}  // namespace game
