#include "ui/window/MissingWindow.h"
#include "ui/window/QuestsWindows.h"

namespace game {

Window<> DailyQuestsWindow(IMainScreenCtx&, bool) { return Missing{"daily-quests"}; }
Window<> AchievementsWindow(IMainScreenCtx&, bool) { return Missing{"achievements"}; }

}  // namespace game
