/*
 * Fills the numbered places in a text with values. FormatAll goes through the format once, copies
 * plain characters and splits each item in braces into index, width and pattern. AppendTo then
 * writes the value: texts go in as they are, numbers first become plain text and, with a pattern
 * that can be read, pass through Write for rounding, zeros and commas. Align comes last, so blanks
 * surround the finished number. Broken braces and bad indices throw, while an unknown pattern or
 * an unusable width is passed over.
 */
#include "engine/core/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <optional>

#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"

namespace engine {
namespace {

constexpr std::int32_t MostWidth = 1000;  // of a column; whatever asks for more is a slip

[[noreturn]] void FailMalformed(std::string_view format) {
    throw GameError("Malformed format \"" + std::string(format) + "\"");
}

// With so many significant digits at most.
std::string Short(double value, int digits) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-∞" : "∞";
    char buffer[32];
    // The general notation drops zeros at the end and turns to an exponent for very large or small
    // numbers. With 15 digits at most, sign, point and exponent still fit the buffer.
    const auto end =
        std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::general, digits).ptr;
    std::string text(buffer, end);
    std::replace(text.begin(), text.end(), 'e', 'E');
    // A negative zero would otherwise show its sign.
    return text == "-0" ? "0" : text;
}

// How a number is written: "00", "0.00", "0.#" and "#,##0" say it digit by digit, "N0", "F2" and "D3" in
// short.
struct NumberPattern {
    std::size_t whole = 1;                // digits before the point, at least
    int leastPlaces = 0, mostPlaces = 0;  // and behind it
    bool isGrouped = false;               // 1,234,567
};

// A letter and up to two digits. The pattern can't be empty here, since ReadPattern comes this way
// only after finding a character that is no digit sign.
std::optional<NumberPattern> ReadShort(std::string_view pattern) {
    const std::string_view count = pattern.substr(1);
    if (count.size() > 2 || count.find_first_not_of("0123456789") != count.npos) return std::nullopt;
    // -1 stands for no count: "N" and "F" then get two places, "D" one digit. "D3" asks for three
    // digits and turns 7 into 007.
    const int digits = ParseNumber<std::int32_t>(count).value_or(-1);
    const int places = digits < 0 ? 2 : digits;
    switch (pattern.front()) {
        case 'n':
        case 'N': return NumberPattern{1, places, places, true};
        case 'f':
        case 'F': return NumberPattern{1, places, places, false};
        case 'd':
        case 'D': return NumberPattern{static_cast<std::size_t>(std::max(digits, 1)), 0, 0, false};
        default: return std::nullopt;
    }
}

// Nothing for a pattern that says something else.
std::optional<NumberPattern> ReadPattern(std::string_view pattern) {
    if (pattern.find_first_not_of("0#,.") != pattern.npos) return ReadShort(pattern);
    const std::size_t point = std::min(pattern.find('.'), pattern.size());
    const std::string_view whole = pattern.substr(0, point);
    const std::string_view places = pattern.substr(std::min(point + 1, pattern.size()));
    // Zeros behind the point are places that must appear, the signs after them places that may:
    // "0.0#" gives at least 1 and at most 2.
    const std::size_t certain = std::min(places.find_first_not_of('0'), places.size());
    const std::size_t first = std::min(whole.find('0'), whole.size());
    // A zero may not come before a # in the whole part, nor a # before a zero behind the point.
    // This also refuses a second point or a comma among the places.
    const bool isSound = places.find_first_not_of('#', certain) == places.npos &&
                         whole.find('#', first) == whole.npos && !whole.starts_with(',') &&
                         !whole.ends_with(',');
    if (!isSound) return std::nullopt;
    return NumberPattern{static_cast<std::size_t>(std::count(whole.begin(), whole.end(), '0')),
                         static_cast<int>(certain), static_cast<int>(places.size()),
                         whole.find(',') != whole.npos};
}

// Rounds what a player would read, not the binary number behind it: 2.675 gives 2.68.
std::string Write(const std::string& number, const NumberPattern& pattern) {
    const auto decimal = Decimal::Parse(number);
    if (!decimal) return number;  // too large for places to matter
    std::string text = decimal->Round(pattern.mostPlaces).ToText(pattern.leastPlaces);
    // Zeros go behind a minus: -5 with three whole digits becomes -005.
    const std::size_t start = text.starts_with('-') ? 1 : 0;
    const std::size_t digits = std::min(text.find('.'), text.size()) - start;
    if (digits < pattern.whole) text.insert(start, pattern.whole - digits, '0');
    if (!pattern.isGrouped) return text;
    // Goes from the point to the left, so that earlier positions stay valid after each insertion:
    // 1234567 becomes 1234,567 and then 1,234,567. Counting from `start` keeps a comma from
    // following the minus in -123.
    for (std::size_t at = std::min(text.find('.'), text.size()); at > start + 3;) text.insert(at -= 3, ",");
    return text;
}

// Blanks before it fill the width; those of a negative width follow it.
std::string Align(std::string text, int width) {
    // Counts characters, as a sign such as ∞ takes several bytes. A text that is already wider
    // isn't cut.
    std::size_t length = 0;
    for (std::string_view rest = text; !rest.empty(); ++length) TakeCharacter(rest);
    const auto wanted = static_cast<std::size_t>(std::abs(width));
    if (length < wanted) text.insert(width < 0 ? text.size() : 0, wanted - length, ' ');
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
    // As many digits as the type can be relied on for: 0.1f widened to a double would show stray
    // digits from the ninth on.
    if (const auto* real = std::get_if<float>(&_value)) number = Short(*real, 7);
    if (const auto* real = std::get_if<double>(&_value)) number = Short(*real, 15);
    if (const auto* decimal = std::get_if<Decimal>(&_value)) number = decimal->ToText();
    const auto wanted = pattern.empty() ? std::nullopt : ReadPattern(pattern);
    text += wanted ? Write(number, *wanted) : number;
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
        // A single closing brace finds itself here, an opening one without a partner finds
        // nothing; both are malformed.
        const std::size_t end = format.find('}', i);
        if (c == '}' || end == format.npos) FailMalformed(format);
        const std::string_view item = format.substr(i + 1, end - i - 1);
        // The colon is looked for first, so that the comma in "{0:#,##0}" belongs to the pattern.
        // "{1,5:0.0}" gives index 1, width 5 and pattern "0.0".
        const std::size_t colon = std::min(item.find(':'), item.size());
        const std::size_t comma = std::min(item.find(','), colon);
        const auto index = ParseNumber<std::int32_t>(item.substr(0, comma));
        if (!index || *index < 0 || static_cast<std::size_t>(*index) >= arguments.size()) {
            FailMalformed(format);
        }
        std::string filled;
        arguments[static_cast<std::size_t>(*index)].AppendTo(filled,
                                                             item.substr(std::min(colon + 1, item.size())));
        // Without a comma this equals `colon`, the width is empty and counts as 0.
        const std::size_t wide = std::min(comma + 1, colon);
        const auto width = ParseNumber<std::int32_t>(item.substr(wide, colon - wide)).value_or(0);
        const bool isSane = width >= -MostWidth && width <= MostWidth;
        text += isSane ? Align(std::move(filled), width) : filled;
        i = end;
    }
    return text;
}

}  // namespace engine
