#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "configuration/rules/OfferKinds.h"
#include "engine/core/Describe.h"

namespace configuration {

// Timed promotions and what opens them.
struct PromotionsTable {
    struct GameplayConditionDefinition {
        std::string Type;
        std::vector<std::string> Arguments;
    };

    struct Entry {
        std::string Id;
        PromotionGroup Group = PromotionGroup::Gold;
        std::string Icon;
        std::string Dialog;
        std::vector<std::string> Rewards;
        int32_t Discount = 0;  // percent, only shown
        int64_t Duration = 0;  // seconds
        int32_t CostHard = 0;
        int32_t CostSoft = 0;
        std::string CostInApp;
        int32_t Loops = 0;               // how many times it may run; negative for no limit
        int64_t RelativeTimeOffset = 0;  // seconds after the event named by `RelativeCondition`
        PromotionRelativeCondition RelativeCondition = PromotionRelativeCondition::Empty;
        std::vector<GameplayConditionDefinition> AvailabilityConditions;  // all must hold
        std::vector<GameplayConditionDefinition> ActivationConditions;    // one of them starts it
        std::optional<GameplayConditionDefinition> BlockCondition;        // none: never blocked
    };

    std::vector<Entry> Promotions;
};

DESCRIBED(PromotionsTable::GameplayConditionDefinition)
DESCRIBED(PromotionsTable::Entry)
DESCRIBED(PromotionsTable)

}  // namespace configuration
