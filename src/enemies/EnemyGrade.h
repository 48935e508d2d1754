#pragma once
#include "configuration/rules/GameDifficulty.h"
#include "configuration/view/EnemiesViewConfiguration.h"
#include "run/level/ILevelEffects.h"

namespace game {

// hardModeWeight: of the enemy's row; those with one grow stronger on hard runs.
MobGradeType PickGradeType(configuration::GameDifficulty difficulty, float hardModeWeight);
float PickGradeScale(MobGradeType grade);
// Of his edges.
const glm::vec4& PickDefaultHighlightColor(MobGradeType grade,
                                           const configuration::EnemiesViewConfiguration& view);

}  // namespace game
