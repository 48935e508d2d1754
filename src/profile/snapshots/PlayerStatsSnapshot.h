#pragma once
#include <cstdint>
#include <optional>
#include <vector>

#include "engine/core/Describe.h"

namespace game {

struct PlayerStatsSnapshot {
    std::optional<std::vector<int64_t>> LastRouletteGemsWinTimestamp;  // oldest first
    bool TokenSplashWasShown = false;
};

DESCRIBE(PlayerStatsSnapshot, LastRouletteGemsWinTimestamp, TokenSplashWasShown)

}  // namespace game
