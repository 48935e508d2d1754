#include "engine/ui/DistanceField.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr float Far = 1e9f;

// Squared distances along one row or column: the lower envelope of the parabolas over its cells.
struct Pass {
    std::vector<float> in, ends;
    std::vector<int> tops;

    explicit Pass(int length)
        : in(std::size_t(length)), ends(std::size_t(length) + 1), tops(std::size_t(length)) {}

    void Run(float* cells, int count, int step) {
        bool isUniform = true;
        for (int i = 0; i < count; ++i) {
            in[i] = cells[i * step];
            isUniform &= in[i] == in[0];
        }
        if (isUniform) return;  // such as the empty ones round a glyph
        int last = 0;
        tops[0] = 0;
        ends[0] = -Far;
        ends[1] = Far;
        for (int i = 1; i < count; ++i) {
            float meet;
            do {
                const int top = tops[last];
                meet = (in[i] - in[top] + float(i * i - top * top)) / float(2 * (i - top));
            } while (meet <= ends[last] && --last >= 0);
            ++last;
            tops[last] = i;
            ends[last] = meet;
            ends[last + 1] = Far;
        }
        for (int i = 0, at = 0; i < count; ++i) {
            while (ends[at + 1] < float(i)) ++at;
            const int away = i - tops[at];
            cells[i * step] = float(away * away) + in[tops[at]];
        }
    }
};

void SquaredDistances(std::vector<float>& cells, int width, int height) {
    Pass pass(std::max(width, height));
    for (int x = 0; x < width; ++x) pass.Run(&cells[std::size_t(x)], height, width);
    for (int y = 0; y < height; ++y) pass.Run(&cells[std::size_t(y) * width], width, 1);
}

}  // namespace

std::vector<float> DistanceField(const Coverage& shape) {
    std::vector<float> outside(shape.cells.size()), inside(shape.cells.size());
    for (std::size_t i = 0; i < shape.cells.size(); ++i) {
        // A cell on the edge knows from its coverage how far the edge is.
        const float cover = shape.cells[i], away = 0.5f - cover;
        outside[i] = cover <= 0 ? Far : away > 0 ? away * away : 0;
        inside[i] = cover >= 1 ? Far : away < 0 ? away * away : 0;
    }
    SquaredDistances(outside, shape.width, shape.height);
    SquaredDistances(inside, shape.width, shape.height);
    for (std::size_t i = 0; i < outside.size(); ++i)
        outside[i] = std::sqrt(outside[i]) - std::sqrt(inside[i]);
    return outside;
}

}  // namespace engine
