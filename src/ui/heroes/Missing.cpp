/*
 * Answers both requests for hero windows with a Missing made from a fixed name, using none of the
 * arguments.
 */
#include "profile/heroes/HeroState.h"
#include "ui/window/HeroesWindows.h"
#include "ui/window/MissingWindow.h"

namespace game {

Window<> HeroesWindow(IMainScreenCtx&, std::shared_ptr<const HeroState>) { return Missing{"heroes"}; }
Window<> HeroWindow(IMainScreenCtx&, std::shared_ptr<const HeroState>) { return Missing{"hero"}; }

}  // namespace game
