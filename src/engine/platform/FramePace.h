#pragma once
#include <algorithm>
#include <cmath>

namespace engine {

constexpr int FluentRate = 60;  // frames a second of a game that is played

// Seconds to wait after a frame that took `took`, so that `rate` come in a second, or more where they don't
// go evenly into the `displayRate` pictures that the display shows. Most displays let the program wait for
// their own picture: then a frame takes a whole number of these, and so does the pause.
inline double PauseAfterFrame(double took, double rate, double displayRate) {
    const double shown = std::floor(took * displayRate + 0.3);
    if (shown == 0) return 1 / rate - took;  // this one doesn't wait
    const double wanted = std::max(1.0, std::floor(displayRate / rate + 0.1));
    return std::max(0.0, wanted - shown) / displayRate;
}

}  // namespace engine
