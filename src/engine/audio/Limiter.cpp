#include "engine/audio/Limiter.h"

#include <algorithm>
#include <cmath>

namespace engine {

void Limiter::Apply(std::span<float> samples) {
    constexpr float Recovery =
        0.0001f;  // of the way back, for each pair of samples: a fifth of a second in all
    for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
        const float peak = std::max(std::abs(samples[i]), std::abs(samples[i + 1]));
        _gain = std::min(_gain + (1 - _gain) * Recovery, peak > Highest ? Highest / peak : 1.0f);
        Moment& next = _coming[_at];
        _at = (_at + 1) % Ahead;
        _sum += _gain - next.gain;
        // The average over all that is coming turns the volume smoothly; it is never above what this one
        // needs by more than the recovery in that time.
        const float gain = std::min(_sum / Ahead, 1.0f);
        const float left = next.left * gain, right = next.right * gain;
        next = {samples[i], samples[i + 1], _gain};
        samples[i] = std::clamp(left, -1.0f, 1.0f);
        samples[i + 1] = std::clamp(right, -1.0f, 1.0f);
    }
}

}  // namespace engine
