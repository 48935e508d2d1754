/*
 * Finds the two keys around a time and blends them with a cubic Hermite curve, whose slopes come
 * from the neighbouring keys.
 */
#include "engine/tween/Curve.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

float Slope(const Curve::Key& from, const Curve::Key& to) {
    const float time = to.Time - from.Time;
    return time > 0 ? (to.Value - from.Value) / time : 0;
}

// Flat where the curve turns, else the milder of both sides, so that it stays between its keys.
float Tangent(const std::vector<Curve::Key>& keys, std::size_t at) {
    if (at == 0) return Slope(keys[0], keys[1]);
    if (at + 1 == keys.size()) return Slope(keys[at - 1], keys[at]);
    const float before = Slope(keys[at - 1], keys[at]), after = Slope(keys[at], keys[at + 1]);
    if (before * after <= 0) return 0;
    // The harmonic mean leans to the smaller slope: 1 and 3 give 1.5, not 2.
    return 2 * before * after / (before + after);
}

}  // namespace

float Curve::Evaluate(float time) const {
    if (Keys.empty()) return 0;
    // The first key later than `time`, so below a.Time <= time < b.Time and `length` is above 0.
    const auto next = std::upper_bound(Keys.begin(), Keys.end(), time,
                                       [](float wanted, const Key& key) { return wanted < key.Time; });
    if (next == Keys.begin()) return Keys.front().Value;
    if (next == Keys.end()) return Keys.back().Value;
    const std::size_t at = static_cast<std::size_t>(next - Keys.begin());
    const Key &a = Keys[at - 1], &b = Keys[at];
    const float length = b.Time - a.Time, t = (time - a.Time) / length, u = 1 - t;
    // With keys (0, 0) and (2, 4) both slopes are 2; at time 0.5 the values give 0.625 and the
    // slopes 0.375, together 1.
    return a.Value * (1 + 2 * t) * u * u + b.Value * (3 - 2 * t) * t * t +
           (Tangent(Keys, at - 1) * u - Tangent(Keys, at) * t) * t * u * length;
}

}  // namespace engine
