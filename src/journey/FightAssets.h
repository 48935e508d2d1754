#pragma once
#include "run/SceneObjectPool.h"

namespace game {

class IGameCtx;
class ScrollingCombatTextViewV2;
class VisualEffectView;

// Makes ready all that may show up in the middle of a fight: effects, shots, sounds, enemies that others
// call. Does next to nothing from the second run on. Call it while the screen is covered.
void LoadFightAssets(const IGameCtx& game, SceneObjectPool<VisualEffectView>& effects,
                     SceneObjectPool<ScrollingCombatTextViewV2>& numbers);

}  // namespace game
