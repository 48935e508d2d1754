#pragma once
#include <cstdint>
#include <glm/glm.hpp>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Red, green, blue and alpha from 0 to 1, alpha not multiplied in.
using Colour = glm::vec4;

// "#rrggbb", "#rrggbbaa" or a colour word such as "red"; letter case doesn't matter.
std::optional<Colour> ParseColour(std::string_view text);

// "#RRGGBBAA"
std::string ToHex(const Colour& colour);

// RGBA bytes in memory order.
std::uint32_t PackColour(const Colour& colour);
Colour UnpackColour(std::uint32_t colour);
// From a, at t = 0, to b, at t = 1.
std::uint32_t MixPacked(std::uint32_t a, std::uint32_t b, float t);

}  // namespace engine
