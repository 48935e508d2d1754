#pragma once
#include <cstdint>
#include <string>

#include "engine/core/OrderedMap.h"

namespace game {

// What a run has taken from the player in its rooms. It stands in the profile and in the saved run; when a
// room begins anew, the difference is given back, and isn't counted any more. The names are keys of both
// files.
struct RunCosts {
    int32_t GemsSpent = 0;  // below 0: it brought more
    int32_t MatchesSpent = 0;
    int32_t FilmsWatched = 0;  // to revive the hero
    engine::OrderedMap<std::string, int32_t> PotionsDrunk;
    // Only counted.
    int32_t GemsPaid = 0;
    int32_t PotionsTogether = 0;  // how often several were drunk at once
    int32_t BossesBeaten = 0;
    int64_t QuestsUntil = 0;  // the end of the day whose quests have counted them
};

}  // namespace game
