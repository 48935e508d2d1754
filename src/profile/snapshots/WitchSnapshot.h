#pragma once
#include <string>
#include <vector>

#include "engine/core/Describe.h"

namespace game {

struct WitchSnapshot {
    std::vector<std::string> KnownRecipes;
};

DESCRIBE(WitchSnapshot, KnownRecipes)

}  // namespace game
