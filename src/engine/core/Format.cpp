#include "engine/core/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"

namespace engine {
namespace {

[[noreturn]] void FailMalformed(std::string_view format) {
    throw GameError("Malformed format \"" + std::string(format) + "\"");
}

// With so many significant digits at most.
std::string Short(double value, int digits) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-∞" : "∞";
    char buffer[32];
    const auto end =
        std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::general, digits).ptr;
    std::string text(buffer, end);
    std::replace(text.begin(), text.end(), 'e', 'E');
    return text == "-0" ? "0" : text;
}

// Rounds what a player would read, not the binary number behind it: 2.675 gives 2.68.
std::string ToPlaces(const std::string& number, std::size_t whole, int places) {
    const auto decimal = Decimal::Parse(number);
    if (!decimal) return number;  // too large for places to matter
    std::string text = decimal->Round(places).ToText(places);
    const std::size_t start = text.starts_with('-') ? 1 : 0;
    const std::size_t digits = std::min(text.find('.'), text.size()) - start;
    if (digits < whole) text.insert(start, whole - digits, '0');
    return text;
}

}  // namespace

void FormatArgument::AppendTo(std::string& text, std::string_view pattern) const {
    if (const auto* content = std::get_if<std::string_view>(&_value)) {
        text += *content;
        return;
    }
    std::string number;
    if (const auto* whole = std::get_if<std::int64_t>(&_value)) number = FormatNumber(*whole);
    if (const auto* real = std::get_if<float>(&_value)) number = Short(*real, 7);
    if (const auto* real = std::get_if<double>(&_value)) number = Short(*real, 15);
    if (const auto* decimal = std::get_if<Decimal>(&_value)) number = decimal->ToText();
    if (!pattern.empty()) {
        const std::size_t point = std::min(pattern.find('.'), pattern.size());
        const std::size_t places = pattern.size() - std::min(point + 1, pattern.size());
        number = ToPlaces(number, point, static_cast<int>(places));
    }
    text += number;
}

std::string FormatAll(std::string_view format, std::span<const FormatArgument> arguments) {
    std::string text;
    for (std::size_t i = 0; i < format.size(); ++i) {
        const char c = format[i];
        if (c != '{' && c != '}') {
            text += c;
            continue;
        }
        if (i + 1 < format.size() && format[i + 1] == c) {
            text += c;
            ++i;
            continue;
        }
        const std::size_t end = format.find('}', i);
        if (c == '}' || end == format.npos) FailMalformed(format);
        const std::string_view item = format.substr(i + 1, end - i - 1);
        const std::size_t colon = std::min(item.find(':'), item.size());
        const std::string_view pattern = item.substr(std::min(colon + 1, item.size()));
        const auto index = ParseNumber<std::int32_t>(item.substr(0, colon));
        const bool known = index && *index >= 0 && static_cast<std::size_t>(*index) < arguments.size();
        if (!known || pattern.find_first_not_of("0.") != pattern.npos ||
            std::count(pattern.begin(), pattern.end(), '.') > 1) {
            FailMalformed(format);
        }
        arguments[static_cast<std::size_t>(*index)].AppendTo(text, pattern);
        i = end;
    }
    return text;
}

}  // namespace engine
