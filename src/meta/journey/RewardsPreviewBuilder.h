/*
 * Declares two functions that describe the rewards of a chapter at a difficulty, both working from
 * the rules. BuildPreview is handed the random source for its draws, while DescribeSkippedRun gets
 * none and starts from a reward state the caller already has.
 */
#pragma once
#include "configuration/rules/GameDifficulty.h"
#include "meta/journey/RaidRewardsPreview.h"
#include "profile/Award.h"

namespace configuration {
struct LogicalConfiguration;
}
namespace engine {
class IRandom;
}

namespace game {

struct JourneyRewardState;

// See MetaCoreController::BuildRewardsPreview.
RaidRewardsPreview BuildPreview(const configuration::LogicalConfiguration& rules, const std::string& chapter,
                                configuration::GameDifficulty difficulty, engine::IRandom& random);
// See MetaCoreController::PreviewSkippedRun.
Awards DescribeSkippedRun(const configuration::LogicalConfiguration& rules, const std::string& chapter,
                          configuration::GameDifficulty difficulty, const JourneyRewardState& rewards);

}  // namespace game
