#pragma once
#include <optional>
#include <string>
#include <vector>

#include "configuration/rules/GameDifficulty.h"
#include "profile/JourneyProgressState.h"

namespace game {

// Where a run through a chapter or event begins.
struct JourneyStart {
    std::string Raid;
    std::string Event;  // empty: a chapter
    std::int32_t LevelIdx = 0;
    std::optional<JourneyProgressState> SavedState;  // to go on with
    configuration::GameDifficulty GameDifficulty = configuration::GameDifficulty::Normal;
    std::vector<std::string> Potions;
};

}  // namespace game
