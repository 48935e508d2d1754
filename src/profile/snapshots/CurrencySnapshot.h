/*
 * Saves the player's two currency balances, both zero at first.
 */
#pragma once
#include <cstdint>

#include "engine/core/Describe.h"

namespace game {

struct CurrencySnapshot {
    int32_t Soft = 0;
    int32_t Hard = 0;
};

DESCRIBE(CurrencySnapshot, Soft, Hard)

}  // namespace game
