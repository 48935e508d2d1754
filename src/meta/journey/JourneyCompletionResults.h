#pragma once
#include "profile/Award.h"

namespace game {

// What a run has changed, for the screen at its end.
struct JourneyCompletionResults {
    std::string Chapter;
    int32_t ChapterIndex = 0;  // negative for timed events
    int32_t CompletedStages = 0;
    bool NewBest = false;
    int32_t Experience = 0;
    int32_t LevelBeforeJourney = 0;
    float LevelProgressBeforeJourney = 0;  // 0 to 1
    int32_t LevelAfterJourney = 0;
    float LevelProgressAfterJourney = 0;
    game::Awards Awards;  // given by ProcessJourneyRewards
    int32_t LeaderboardPoints = 0;

    bool MetaLevelIncreased() const { return LevelAfterJourney > LevelBeforeJourney; }
};

}  // namespace game
