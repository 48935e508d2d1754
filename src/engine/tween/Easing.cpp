/*
 * Derives all easings from one ease-in formula per shape: Out is In turned around, InOut joins a
 * half of each.
 */
#include "engine/tween/Easing.h"

#include <cmath>
#include <numbers>

namespace engine {
namespace {

enum class Shape { Sine, Quad, Cubic, Circ, Back };

float EaseIn(Shape shape, float t) {
    switch (shape) {
        case Shape::Sine: return 1 - std::cos(t * std::numbers::pi_v<float> / 2);
        case Shape::Quad: return t * t;
        case Shape::Cubic: return t * t * t;
        case Shape::Circ: return 1 - std::sqrt(1 - t * t);
        // Below 0 until t passes 1.7 / 2.7, about 0.63, then up to 1.
        case Shape::Back: return t * t * (2.7f * t - 1.7f);
    }
    return t;
}

}  // namespace

float Ease(Easing easing, float part) {
    if (part <= 0) return 0;
    if (part >= 1) return 1;
    if (easing == Easing::Linear) return part;
    const int index = static_cast<int>(easing) - 1;  // In, Out and InOut of each shape in turn
    // Index 7 gives 7 / 3 = 2, Cubic, and 7 % 3 = 1, its Out.
    const Shape shape = static_cast<Shape>(index / 3);
    switch (index % 3) {
        case 0: return EaseIn(shape, part);
        case 1: return 1 - EaseIn(shape, 1 - part);
        default: return part < 0.5f ? EaseIn(shape, 2 * part) / 2 : 1 - EaseIn(shape, 2 - 2 * part) / 2;
    }
}

}  // namespace engine
