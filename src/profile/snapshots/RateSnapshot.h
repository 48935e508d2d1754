#pragma once
#include <cstdint>

#include "engine/core/Describe.h"

namespace game {

struct RateSnapshot {
    int64_t ShownDialogTimestamp = 0;
    bool GoodRate = false;
};

DESCRIBE(RateSnapshot, ShownDialogTimestamp, GoodRate)

}  // namespace game
