/*
 * Defines the same two functions as ExpeditionWindow.cpp and ExpeditionsWindow.cpp, so one program
 * can link only one set; each returns a Missing.
 */
#include "profile/heroes/HeroState.h"
#include "ui/window/ExpeditionsWindows.h"
#include "ui/window/MissingWindow.h"

namespace game {

Window<> ExpeditionsWindow(IMainScreenCtx&) { return Missing{"expeditions"}; }
Window<> ExpeditionWindow(IMainScreenCtx&, std::shared_ptr<const HeroState>) { return Missing{"expedition"}; }

}  // namespace game
