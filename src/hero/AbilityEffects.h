#pragma once
#include "run/level/ILevelCtx.h"

// What several of the hero's abilities do to whom they touch.
namespace game {

// Rolls a chance from 0 to 1.
bool Succeeds(float chance);

// A factor of some damage in whole points, never less than it says. `line` is for the fullest log and has
// places for the damage, the factor and the result.
std::int32_t FactorOf(std::int32_t damage, float factor, std::string_view line = {});
// The same of the damage that abilities go by.
std::int32_t AbilityDamage(const ILevelCtx& level, float factor, std::string_view line = {});

// Lightning from somebody who was hit to those around him. Nothing when he is no enemy any more.
void StartBolt(ILevelCtx& level, HitHandler& target, float radius, std::int32_t damage, std::int32_t hits);

}  // namespace game
