#pragma once
#include <cstdint>
#include <string>

#include "configuration/rules/GameDifficulty.h"

namespace game {

// What a run leads through: a chapter or a timed event. In the tutorial both indices are -1.
struct RunPlace {
    std::int32_t Chapter = -1;
    configuration::GameDifficulty Difficulty = configuration::GameDifficulty::Normal;
    std::int32_t Event = -1;  // its index in analytics
    std::string EventName = {};

    bool IsChapter() const { return Chapter >= 0; }
    bool IsEvent() const { return Chapter < 0 && Event >= 0; }
};

}  // namespace game
