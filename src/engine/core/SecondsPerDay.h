#pragma once
#include <cstdint>

namespace engine {

constexpr std::int64_t SecondsPerDay = 24 * 60 * 60;

}  // namespace engine
