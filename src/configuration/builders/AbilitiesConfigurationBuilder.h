#pragma once
#include "configuration/rules/Abilities.h"

namespace configuration {

// Folds the level columns of each ability into one list.
struct AbilitiesConfigurationBuilder {
    static AbilitiesConfiguration Build(const AbilitiesTable& source);
};

}  // namespace configuration
