/*
 * Keeps the rates of the last 20 frames in a ring and averages them.
 */
#include "app/FPSCounterService.h"

#include <numeric>

#include "engine/core/Numbers.h"

namespace game {

void FPSCounterService::Update(float deltaTime) {
    _rates[_next] = deltaTime > 0 ? engine::Truncate(1 / deltaTime) : 0;
    _next = (_next + 1) % FRAME_RANGE;
    const auto sum = std::accumulate(_rates.begin(), _rates.end(), std::int64_t{0});
    // Slots not yet filled count as zero: a first frame at 60 gives 60 / 20 = 3.
    _average = engine::Round(static_cast<float>(sum) / FRAME_RANGE);
}

}  // namespace game
