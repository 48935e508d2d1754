/*
 * Derives ranges, points, picks and identifiers from Fraction, and implements it for Random with a
 * seeded generator.
 */
#include "engine/core/IRandom.h"

#include <glm/geometric.hpp>
#include <random>

#include "engine/core/GameError.h"

namespace engine {

float IRandom::Range(float from, float to) {
    // Rounded to a float, the largest fractions reach the upper end.
    return from + static_cast<float>(static_cast<double>(to - from) * Fraction());
}

std::int32_t IRandom::Range(std::int32_t from, std::int32_t to) {
    if (from > to) {
        throw GameError("No random number from " + std::to_string(from) + " up to " + std::to_string(to));
    }
    // In double, because the distance between two 32-bit numbers can exceed 32 bits.
    const double width = static_cast<double>(to) - from;
    // Cutting off the fraction keeps `to` out: from 5 to 8, a draw of 0.99 gives 5 + 2 = 7.
    return static_cast<std::int32_t>(from + static_cast<std::int64_t>(Fraction() * width));
}

glm::vec2 IRandom::InUnitDisc() {
    // Draws from the square and throws away its corners, which keeps the spread even. The number
    // of draws therefore varies.
    for (;;) {
        const glm::vec2 point{Range(-1.0f, 1.0f), Range(-1.0f, 1.0f)};
        if (glm::dot(point, point) <= 1) return point;
    }
}

std::size_t IRandom::PickIndex(std::size_t count) {
    if (count == 0) throw GameError("Nothing to pick from");
    return static_cast<std::size_t>(Fraction() * static_cast<double>(count));
}

std::uint64_t Random::NewSeed() {
    std::random_device device;
    return static_cast<std::uint64_t>(device()) << 32 | device();
}

double Random::Fraction() {
    // SplitMix64
    std::uint64_t bits = _state += 0x9E3779B97F4A7C15;
    bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
    bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
    bits ^= bits >> 31;
    // The upper 53 bits, as many as a double holds exactly, so the result stays below 1.
    return static_cast<double>(bits >> 11) * 0x1p-53;
}

std::string NewUuid(IRandom& random) {
    std::string text = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
    for (char& c : text) {
        if (c == 'x') c = "0123456789abcdef"[random.Range(0, 16)];
        if (c == 'y') c = "89ab"[random.Range(0, 4)];
    }
    return text;
}

}  // namespace engine
