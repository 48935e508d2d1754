#pragma once
#include <cstdint>

#include "engine/core/Describe.h"

namespace game {

struct IdleSnapshot {
    int32_t Energy = 0;
    int64_t LastEnergyTick = 0;  // up to which energy has been granted
    int64_t LastTimeRewardCollectTimestamp = 0;
};

DESCRIBE(IdleSnapshot, Energy, LastEnergyTick, LastTimeRewardCollectTimestamp)

}  // namespace game
