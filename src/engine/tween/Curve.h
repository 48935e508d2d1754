#pragma once
#include <vector>

#include "engine/core/Describe.h"

namespace engine {

// A value over time, drawn smoothly through its keys without going beyond them; two keys make a straight
// line. Constant before the first and after the last key.
struct Curve {
    struct Key {
        float Time = 0;
        float Value = 0;
    };

    std::vector<Key> Keys;  // in order of time

    float Evaluate(float time) const;
    float EndTime() const { return Keys.empty() ? 0 : Keys.back().Time; }
};
DESCRIBE(Curve::Key, Time, Value)
DESCRIBE(Curve, Keys)

}  // namespace engine
