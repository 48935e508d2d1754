#pragma once
#include <cstdint>
#include <string>

#include "engine/core/Describe.h"

namespace game {

// Days on which a pack was taken, one after the other. Local dates, in days since 1 January 1970.
struct TakenPackSnapshot {
    std::string Pack;
    int64_t First = 0;
    int64_t Last = 0;
};

DESCRIBE(TakenPackSnapshot, Pack, First, Last)

}  // namespace game
