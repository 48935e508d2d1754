#pragma once
#include <cstdint>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "engine/core/Decimal.h"

namespace engine {

// Something that a text can be filled with.
class FormatArgument {
public:
    FormatArgument(std::int32_t value) : _value(std::int64_t{value}) {}
    FormatArgument(std::int64_t value) : _value(value) {}
    FormatArgument(float value) : _value(value) {}
    FormatArgument(double value) : _value(value) {}
    FormatArgument(Decimal value) : _value(value) {}
    FormatArgument(std::string_view value) : _value(value) {}
    FormatArgument(const std::string& value) : _value(std::string_view(value)) {}
    FormatArgument(const char* value) : _value(std::string_view(value)) {}

    // pattern: empty, or zeros for the least number of digits with a fraction where it is wanted ("0.00").
    void AppendTo(std::string& text, std::string_view pattern) const;

private:
    std::variant<std::int64_t, float, double, Decimal, std::string_view> _value;
};

std::string FormatAll(std::string_view format, std::span<const FormatArgument> arguments);

// Fills "{0}", "{1}" … with the arguments and "{0:0.00}" with a number rounded to two places; "{{" and "}}"
// are braces. Numbers look the same in every language: a point, no groups, up to 7 digits of a float. Made
// for texts that come from tables: what is malformed or asks for a missing argument throws a GameError.
template <class... Args>
std::string Format(std::string_view format, const Args&... arguments) {
    return FormatAll(format, std::initializer_list<FormatArgument>{arguments...});
}

}  // namespace engine
