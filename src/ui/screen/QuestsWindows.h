#pragma once

#include "services/IWindow.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

// With `animate` the window appears; without, it stands at once, as when it takes the place of the other.
Window<> DailyQuestsWindow(IMainScreenCtx& main, bool animate);
Window<> AchievementsWindow(IMainScreenCtx& main, bool animate);

}  // namespace game
