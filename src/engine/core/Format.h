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

    // pattern: how a number is written, as behind the colon below. An unknown one gives the plain number.
    void AppendTo(std::string& text, std::string_view pattern) const;

private:
    std::variant<std::int64_t, float, double, Decimal, std::string_view> _value;
};

std::string FormatAll(std::string_view format, std::span<const FormatArgument> arguments);

// Fills "{0}", "{1}" … with the arguments; "{{" and "}}" are braces. "{0:0.#}", "{0:N0}" and "{0,5}" also say
// how a number is written: content/README.md has a list. Made for texts that come from tables: what is
// malformed or asks for a missing argument throws a GameError.
template <class... Args>
std::string Format(std::string_view format, const Args&... arguments) {
    return FormatAll(format, std::initializer_list<FormatArgument>{arguments...});
}

}  // namespace engine
