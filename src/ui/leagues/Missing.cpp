#include "ui/window/LeaguesWindows.h"
#include "ui/window/MissingWindow.h"

namespace game {

Window<> LeaguesWindow(IMainScreenCtx&) { return Missing{"leagues"}; }
Window<> LeagueResultWindow(IMainScreenCtx&, const LeagueOutcome&) { return Missing{"league-result"}; }

}  // namespace game
