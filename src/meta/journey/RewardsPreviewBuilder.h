#pragma once
#include "configuration/rules/GameDifficulty.h"
#include "meta/journey/RaidRewardsPreview.h"

namespace configuration {
struct LogicalConfiguration;
}
namespace engine {
class IRandom;
}

namespace game {

// See IMetaCoreController::BuildRewardsPreview.
RaidRewardsPreview BuildPreview(const configuration::LogicalConfiguration& rules, const std::string& chapter,
                                configuration::GameDifficulty difficulty, engine::IRandom& random);

}  // namespace game
