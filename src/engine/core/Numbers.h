#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Number helpers with one meaning everywhere: no locale, no undefined overflow.
namespace engine {

// The whole text must be the number: digits with an optional sign, fraction and exponent, no blanks.
// Nothing when it isn't, or doesn't fit. T: int32_t, int64_t, float, double.
template <class T>
std::optional<T> ParseNumber(std::string_view text);

// The shortest text that reads back as the same value.
std::string FormatNumber(std::int64_t value);
std::string FormatNumber(float value);
std::string FormatNumber(double value);

}  // namespace engine
