#pragma once
#include <vector>

namespace engine {

// How much of each pixel a shape covers, from 0 to 1, row by row.
struct Coverage {
    int width = 0, height = 0;
    std::vector<float> cells;
};

// The distance of each pixel's middle from the shape's edge in pixels, negative inside.
std::vector<float> DistanceField(const Coverage& shape);

}  // namespace engine
