#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Describe.h"

namespace game {

struct WishRewardSnapshot {
    int64_t CreatedDate = 0;
    std::optional<std::string> CurrentWishConfigName;
    int32_t SelectedRewardIndex = 0;
    std::optional<std::vector<std::string>> WishRewardsTaken;
};

DESCRIBE(WishRewardSnapshot, CreatedDate, CurrentWishConfigName, SelectedRewardIndex, WishRewardsTaken)

}  // namespace game
