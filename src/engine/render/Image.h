#pragma once
#include <cstdint>
#include <vector>

namespace engine {

// A picture in memory: 8-bit RGBA, straight alpha, top row first.
struct Image {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;
};

}  // namespace engine
