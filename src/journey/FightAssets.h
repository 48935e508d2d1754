#pragma once
#include "configuration/view/LoadAssets.h"
#include "run/SceneObjectPool.h"

namespace game {

class IGameCtx;
class ScrollingCombatTextViewV2;
class VisualEffectView;

// What may show up in the middle of a fight, to be loaded piece by piece while the player looks at something
// else: shots, sounds, enemies that others call.
configuration::AssetLoads ListFightAssets(const IGameCtx& game);

// Makes it all ready, effects included. Does little when it is loaded already. Call it while the screen is
// covered.
void LoadFightAssets(const IGameCtx& game, SceneObjectPool<VisualEffectView>& effects,
                     SceneObjectPool<ScrollingCombatTextViewV2>& numbers);

}  // namespace game
