#pragma once
#include <optional>

#include "configuration/rules/GameDifficulty.h"
#include "run/RewardDefinitions.h"

namespace configuration {
struct LogicalConfiguration;
}
namespace engine {
class IRandom;
}

namespace game {

// The number under which the table of trophies knows a chapter.
int32_t HidesRaidOf(int32_t chapterIndex, configuration::GameDifficulty difficulty);

// The trophy that an enemy leaves there; mostly none.
std::optional<HideRewardDefinition> DrawHide(const configuration::LogicalConfiguration& rules,
                                             int32_t hidesRaid, const std::string& enemy,
                                             engine::IRandom& random);

}  // namespace game
