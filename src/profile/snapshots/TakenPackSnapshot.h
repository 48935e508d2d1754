#pragma once
#include <cstdint>
#include <string>

#include "engine/core/Describe.h"

namespace game {

struct TakenPackSnapshot {
    std::string Pack;
    int64_t Date = 0;  // local, in days since 1 January 1970
};

DESCRIBE(TakenPackSnapshot, Pack, Date)

}  // namespace game
