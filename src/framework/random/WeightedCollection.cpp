/*
 * Draws one point between zero and the total, then walks the running sum until it reaches that
 * point: weights 1 and 3 with a draw of 2.5 give position 1.
 */
#include "framework/random/WeightedCollection.h"

#include <numeric>

namespace framework {

std::optional<std::size_t> PickWeighted(const std::vector<float>& weights, engine::IRandom& random) {
    const auto total = static_cast<float>(std::accumulate(weights.begin(), weights.end(), 0.0));
    if (total == 0) return std::nullopt;
    const float drawn = random.Range(0.0f, total);
    float sum = 0;
    for (std::size_t i = 0; i < weights.size(); ++i) {
        sum += weights[i];
        if (sum >= drawn) return i;
    }
    return 0;  // rounding left the sum short of the total
}

}  // namespace framework
