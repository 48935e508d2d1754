#pragma once
#include <cstdint>
#include <vector>

#include "engine/core/Describe.h"

namespace game {

// When rewarded ads were watched, in Unix seconds.
struct AdsSnapshot {
    std::vector<int64_t> EnergyPacks;
    std::vector<int64_t> WatchedAdsForRevive;
    std::vector<int64_t> WatchAdsForSoft;
};

DESCRIBE(AdsSnapshot, EnergyPacks, WatchedAdsForRevive, WatchAdsForSoft)

}  // namespace game
