#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace game {

// What a chapter may bring.
struct RaidRewardsPreview {
    int32_t Soft = 0;
    int32_t Items = 0;
    int32_t Materials = 0;  // on average
    int32_t Tablets = 0;    // on average
    std::vector<std::string> PossibleHides;
    std::vector<std::string> PossibleItems;
};

}  // namespace game
