#pragma once
#include <cstdint>

#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace game {

struct RaidAbilityModSnapshot {
    engine::OrderedMap<int32_t, int32_t> RaidTries;  // failures in a row, by raid index
};

DESCRIBE(RaidAbilityModSnapshot, RaidTries)

}  // namespace game
