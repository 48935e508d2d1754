#pragma once
#include "engine/core/Decimal.h"

namespace game {

// What something cost before its discount of 0 to 99 percent, rounded up.
int32_t PreviousPrice(int32_t cost, int32_t discount);  // gems or coins
// Money: to whole numbers, or to tenths when the price has a fraction.
engine::Decimal PreviousPrice(engine::Decimal price, int32_t discount);
// Of the shop's offers, which have no discount of their own.
engine::Decimal PreviousOfferPrice(engine::Decimal price);

}  // namespace game
