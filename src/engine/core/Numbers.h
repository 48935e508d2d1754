#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Number helpers with one meaning everywhere: no locale, no undefined overflow.
namespace engine {

// From real to whole numbers. What doesn't fit becomes the nearest number that does; what is no number
// becomes 0.
std::int32_t Round(double value);  // halves go to the even neighbour: 2.5 gives 2, 3.5 gives 4
std::int32_t Floor(double value);
std::int32_t Ceiling(double value);
std::int32_t Truncate(double value);

// Stop at the ends of the range in place of overflowing.
std::int32_t AddSaturated(std::int32_t a, std::int32_t b);
std::int64_t AddSaturated(std::int64_t a, std::int64_t b);
std::int32_t SubtractSaturated(std::int32_t a, std::int32_t b);
std::int64_t SubtractSaturated(std::int64_t a, std::int64_t b);

// The whole text must be the number: digits with an optional sign, fraction and exponent, no blanks.
// Nothing when it isn't, or doesn't fit. T: int32_t, int64_t, float, double.
template <class T>
std::optional<T> ParseNumber(std::string_view text);

// The shortest text that reads back as the same value. Players see numbers through Format.
std::string FormatNumber(std::int64_t value);
std::string FormatNumber(float value);
std::string FormatNumber(double value);

}  // namespace engine
