#pragma once
#include "framework/reactive/ReactiveProperty.h"
#include "services/IWindow.h"

namespace game {

class ILevelCtx;

// The player's potions, to drink in the middle of a run: at most one of each group until it ends.
Window<> PotionsWindow(ILevelCtx& level);
// The player has some, or could buy them. Nobody drinks while he learns to play, or has fallen.
framework::ReadOnlyProperty<bool> CanDrinkPotions(const ILevelCtx& level);

}  // namespace game
