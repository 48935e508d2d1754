/*
 * Converts between real numbers, whole numbers and text, and adds and subtracts without overflow.
 * Real numbers are first made whole and then brought into range in one shared place; sums are
 * tried first and replaced by an end of the range when they don't fit. The templates stay in here,
 * so the types they serve are fixed below.
 */
#include "engine/core/Numbers.h"

#include <charconv>
#include <cmath>
#include <limits>

#include "engine/core/ReadReal.h"

namespace engine {
namespace {

template <class T>
std::string Format(T value) {
    // Enough for the longest results: 20 characters for a 64-bit integer, 24 for a double.
    char buffer[32];
    return {buffer, std::to_chars(buffer, buffer + sizeof buffer, value).ptr};
}

template <class T>
constexpr T lowest = std::numeric_limits<T>::min();
template <class T>
constexpr T highest = std::numeric_limits<T>::max();

// value: already whole.
std::int32_t Fit(double value) {
    if (std::isnan(value)) return 0;
    // Compared before the cast, as casting a double that is out of range is undefined.
    if (value <= lowest<std::int32_t>) return lowest<std::int32_t>;
    if (value >= highest<std::int32_t>) return highest<std::int32_t>;
    return static_cast<std::int32_t>(value);
}

template <class T>
T Add(T a, T b) {
    T sum;
    if (!__builtin_add_overflow(a, b, &sum)) return sum;
    // A sum overflows only when both signs agree, so the sign of a tells which end was passed.
    return a < 0 ? lowest<T> : highest<T>;
}

template <class T>
T Subtract(T a, T b) {
    T difference;
    if (!__builtin_sub_overflow(a, b, &difference)) return difference;
    // Here the signs differ: 0 minus the lowest number passes the upper end.
    return a < 0 ? lowest<T> : highest<T>;
}

}  // namespace

std::int32_t Round(double value) { return Fit(std::nearbyint(value)); }
std::int32_t Floor(double value) { return Fit(std::floor(value)); }
std::int32_t Ceiling(double value) { return Fit(std::ceil(value)); }
std::int32_t Truncate(double value) { return Fit(std::trunc(value)); }

std::int32_t AddSaturated(std::int32_t a, std::int32_t b) { return Add(a, b); }
std::int64_t AddSaturated(std::int64_t a, std::int64_t b) { return Add(a, b); }
std::int32_t SubtractSaturated(std::int32_t a, std::int32_t b) { return Subtract(a, b); }
std::int64_t SubtractSaturated(std::int64_t a, std::int64_t b) { return Subtract(a, b); }

template <class T>
std::optional<T> ParseNumber(std::string_view text) {
    // from_chars takes no plus sign. "+5" loses it, while "+-5" keeps it and so fails.
    if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
    T value{};
    if constexpr (std::is_floating_point_v<T>) {
        // "nan" and "inf" are words.
        if (ReadReal(text, value) != std::errc() || !std::isfinite(value)) return {};
    } else {
        const char* end = text.data() + text.size();
        const auto result = std::from_chars(text.data(), end, value);
        // Reading stops at the first foreign character, so "12a" is refused by its end.
        if (result.ec != std::errc() || result.ptr != end) return {};
    }
    return value;
}
template std::optional<std::int32_t> ParseNumber(std::string_view);
template std::optional<std::int64_t> ParseNumber(std::string_view);
template std::optional<float> ParseNumber(std::string_view);
template std::optional<double> ParseNumber(std::string_view);

std::string FormatNumber(std::int64_t value) { return Format(value); }
std::string FormatNumber(float value) { return Format(value); }
std::string FormatNumber(double value) { return Format(value); }

}  // namespace engine
