#pragma once
#include "run/level/ILevelCtx.h"

// What several of the hero's abilities do to whom they touch.
namespace game {

// Rolls a chance from 0 to 1.
bool Succeeds(float chance);

// A factor of the damage that abilities go by, in whole points, never less than it says.
std::int32_t AbilityDamage(const ILevelCtx& level, float factor);

// Lightning from somebody who was hit to those around him. Nothing when he is no enemy any more.
void StartBolt(ILevelCtx& level, HitHandler& target, float radius, std::int32_t damage, std::int32_t hits);

}  // namespace game
