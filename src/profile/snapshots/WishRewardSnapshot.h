#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Describe.h"

namespace game {

struct WishRewardSnapshot {
    struct Choice {
        std::string Wish;
        int64_t CreatedDate = 0;
        int32_t SelectedRewardIndex = 0;
    };

    int64_t CreatedDate = 0;
    std::optional<std::string> CurrentWishConfigName;
    int32_t SelectedRewardIndex = 0;
    std::optional<std::vector<std::string>> WishRewardsTaken;
    std::vector<Choice> Rowless;  // of wishes that the rules lost before they came true
};

DESCRIBE(WishRewardSnapshot::Choice, Wish, CreatedDate, SelectedRewardIndex)
DESCRIBE(WishRewardSnapshot, CreatedDate, CurrentWishConfigName, SelectedRewardIndex, WishRewardsTaken,
         Rowless)

}  // namespace game
