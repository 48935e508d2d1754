#pragma once
#include <cstdint>

namespace engine {

// How a movement spreads over its time: In starts slowly, Out ends slowly.
enum class Easing : std::uint8_t {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,
    OutBack,
    InOutBack,  // swings a little beyond its ends
};

// 0 gives 0 and 1 gives 1, exactly.
float Ease(Easing easing, float part);

}  // namespace engine
