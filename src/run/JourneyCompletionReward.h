#pragma once
#include <vector>

#include "run/RewardDefinitions.h"

namespace game {

// What was collected in a run so far; the player's when it ends. In the order of collecting.
struct JourneyCompletionReward {
    std::int32_t SoftCurrency = 0;
    std::int32_t Tablets = 0;
    std::int32_t Hard = 0;
    std::int32_t Energy = 0;
    std::int32_t SilverKeys = 0, GoldenKeys = 0, ObsidianKeys = 0, MaterialsKeys = 0;
    std::vector<ItemRewardDefinition> Items;
    std::vector<MaterialRewardDefinition> Materials;
    std::vector<HideRewardDefinition> Hides;
    std::int32_t Tokens = 0;
    std::int32_t Tickets = 0;
};

}  // namespace game
