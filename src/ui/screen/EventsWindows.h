#pragma once

#include "services/IWindow.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

// Announces an event that has just opened, and leads to it.
Window<> EventSplashWindow(IMainScreenCtx& main, std::string event);
// Sells tickets. True: the player has bought some.
Window<bool> EventAttemptsWindow(IMainScreenCtx& main);

}  // namespace game
