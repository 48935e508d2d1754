#pragma once
#include "configuration/rules/Raids.h"

namespace configuration {

// Gives each chapter its number, its stages and its prices, and gathers rewards and drop weights. Fails with
// a GameError that names the row when a price or a weight is no number.
struct RaidsConfigurationBuilder {
    static RaidsConfiguration Build(const RaidsTable& source);
};

}  // namespace configuration
