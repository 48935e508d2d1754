/*
 * Answers requests for the witch's and the recipes' windows with a Missing that carries their
 * name.
 */
#include "profile/tavern/WitchRecipeState.h"
#include "ui/window/MissingWindow.h"
#include "ui/window/TavernWindows.h"

namespace game {

Window<> WitchWindow(IMainScreenCtx&) { return Missing{"witch"}; }
Window<std::shared_ptr<WitchRecipeState>> RecipesWindow(IMainScreenCtx&) { return Missing{"recipes"}; }

}  // namespace game
