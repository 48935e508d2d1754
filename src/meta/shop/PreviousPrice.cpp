/*
 * Works back from a reduced price to the one shown as the old price, rounding up.
 */
#include "meta/shop/PreviousPrice.h"

#include <algorithm>

namespace game {
namespace {

// At least 1 percent is left, so nobody divides by zero.
int32_t LeftAfter(int32_t discount) { return 100 - std::clamp(discount, 0, 99); }

}  // namespace

int32_t PreviousPrice(int32_t cost, int32_t discount) {
    const int64_t left = LeftAfter(discount);
    // 100 at 30 percent off: 10069 / 70 gives 143.
    return static_cast<int32_t>(std::min<int64_t>((int64_t{cost} * 100 + left - 1) / left, INT32_MAX));
}

engine::Decimal PreviousPrice(engine::Decimal price, int32_t discount) {
    const engine::Decimal steps = price.IsWhole() ? 1 : 10;
    // 4.99 at 50 percent off: 99.8 tenths round up to 100, so 10.
    return (price * steps * 100 / LeftAfter(discount)).Ceiling() / steps;
}

engine::Decimal PreviousOfferPrice(engine::Decimal price) { return price.Ceiling() * 4; }

}  // namespace game
