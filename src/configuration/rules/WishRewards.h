/*
 * Holds the wish rewards in two shapes: the table as a list with one record per sheet row, in the
 * sheet's order, and the configuration as a map of the same records under text keys.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

struct WishRewardsTable {
    struct WishReward {
        std::string Name;
        int32_t Index = 0;
        int32_t Offset = 0;
        std::string Reward;
    };

    std::vector<WishReward> WishRewards;
};

struct WishRewardsConfiguration {
    engine::OrderedMap<std::string, WishRewardsTable::WishReward> WishRewards;
};

DESCRIBED(WishRewardsTable::WishReward)
DESCRIBED(WishRewardsTable)
DESCRIBED(WishRewardsConfiguration)

}  // namespace configuration
