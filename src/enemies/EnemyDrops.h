#pragma once
#include "profile/Award.h"
#include "run/RewardDefinitions.h"

namespace game {

class EnemyCtx;

// Lets a dying enemy leave behind what his kind, the room and the event have for him. Call it once, after the
// level knows that he is dead.
void SpawnRewards(EnemyCtx& enemy);

// How an award lies on the floor. Throws for one that can't, such as a hero.
RewardDefinition GetRewardDefinitionFromAward(const Award& award);

}  // namespace game
