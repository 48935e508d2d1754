#include "engine/core/Numbers.h"

#include <charconv>

namespace engine {
namespace {

template <class T>
std::string Format(T value) {
    char buffer[32];
    return {buffer, std::to_chars(buffer, buffer + sizeof buffer, value).ptr};
}

}  // namespace

template <class T>
std::optional<T> ParseNumber(std::string_view text) {
    if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
    T value{};
    const char* end = text.data() + text.size();
    const auto result = std::from_chars(text.data(), end, value);
    return result.ec == std::errc() && result.ptr == end ? std::optional(value) : std::nullopt;
}
template std::optional<std::int32_t> ParseNumber(std::string_view);
template std::optional<std::int64_t> ParseNumber(std::string_view);
template std::optional<float> ParseNumber(std::string_view);
template std::optional<double> ParseNumber(std::string_view);

std::string FormatNumber(std::int64_t value) {
    return Format(value);
}
std::string FormatNumber(float value) {
    return Format(value);
}
std::string FormatNumber(double value) {
    return Format(value);
}

}  // namespace engine
