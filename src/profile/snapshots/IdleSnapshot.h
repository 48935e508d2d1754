#pragma once
#include <cstdint>

#include "engine/core/Describe.h"

namespace game {

struct IdleSnapshot {
    int32_t Energy = 0;
    int64_t LastEnergyTick = 0;  // up to which energy has been granted
    int64_t LastTimeRewardCollectTimestamp = 0;
    int64_t PaidUntil = 0;  // by a clock that was set back since; 0: none
};

DESCRIBE(IdleSnapshot, Energy, LastEnergyTick, LastTimeRewardCollectTimestamp, PaidUntil)

}  // namespace game
