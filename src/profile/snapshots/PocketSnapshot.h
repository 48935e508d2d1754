#pragma once
#include <cstdint>
#include <string>

#include "engine/core/Describe.h"

namespace game {

// One kind of material, hide or potion.
struct PocketSnapshot {
    std::string Name;
    int32_t Count = 0;
};

DESCRIBE(PocketSnapshot, Name, Count)

}  // namespace game
