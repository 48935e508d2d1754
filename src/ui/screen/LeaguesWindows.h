/*
 * Declares the functions that build the league window and the one that shows a league outcome.
 */
#pragma once

#include "services/IWindow.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

struct LeagueOutcome;

Window<> LeaguesWindow(IMainScreenCtx& main);
Window<> LeagueResultWindow(IMainScreenCtx& main, const LeagueOutcome& outcome);

}  // namespace game
