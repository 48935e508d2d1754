#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "profile/Enumerations.h"

namespace game {

struct PromotionEntrySnapshot {
    std::string Id;
    bool Active = false;
    bool PoppedUp = false;
    int32_t Activations = 0;
    int64_t ActivatedAt = 0;
    int64_t CompletedAt = 0;
    PromotionCompletionType CompletionType = PromotionCompletionType::Empty;
    std::string CostInApp;
};
DESCRIBE(PromotionEntrySnapshot, Id, Active, PoppedUp, Activations, ActivatedAt, CompletedAt, CompletionType,
         CostInApp)

struct PromotionsSnapshot {
    std::vector<PromotionEntrySnapshot> Entries;
};

DESCRIBE(PromotionsSnapshot, Entries)

}  // namespace game
