#pragma once
#include "profile/JourneyProgressState.h"

namespace game {

// A run that has ended, as the journey hands it over.
struct CompletedJourney {
    std::string RunId;       // of its own: the same run is never counted twice
    std::string Chapter;     // as the rules name it
    int32_t LevelIndex = 0;  // where it ended
    JourneyRewardState Rewards;
    int32_t MobsKilled = 0;
    int32_t CurrentLevelMobsKilled = 0;  // don't count when the level wasn't finished
    bool Completed = false;              // the last level was finished
    configuration::GameDifficulty Difficulty = configuration::GameDifficulty::Normal;
    float Duration = 0;  // seconds
    int32_t FirstDeathLevelIndex = -1;
    engine::OrderedMap<CoreAchievementCounter, int32_t> AchievementCounters;
};

}  // namespace game
