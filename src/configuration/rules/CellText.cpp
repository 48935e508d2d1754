/*
 * Cuts the text of sheet cells into pieces and reads numbers from it. Pieces and AllPieces return
 * views into the caller's text, which must outlive them. ParseDecimal and ParseWhole share a
 * template that drops thousands commas, while ParseInteger goes straight to ParseNumber, so commas
 * are not removed for it.
 */
#include "configuration/rules/CellText.h"

#include <string>

#include "engine/core/Numbers.h"
#include "engine/core/Text.h"

namespace configuration {
namespace {

constexpr std::string_view digits = "0123456789";

// Commas go only from the part before the first character that is neither digit nor comma:
// "-1,200.5" splits into "-1,200" and ".5", and ParseNumber gets "-1200.5".
template <class T>
std::optional<T> ParseWithThousands(std::string_view text) {
    text = engine::Trim(text);
    const auto start = text.find_first_not_of("+-");
    // After the signs a digit or a dot must come, so empty cells, a lone "-" and words such as
    // "nan" end here.
    if (start == text.npos || (digits.find(text[start]) == digits.npos && text[start] != '.')) return {};
    const auto wholeEnd = text.find_first_not_of("0123456789,", start);
    std::string plain(text.substr(0, wholeEnd));
    std::erase(plain, ',');
    if (wholeEnd != text.npos) plain += text.substr(wholeEnd);
    return engine::ParseNumber<T>(plain);
}

}  // namespace

std::vector<std::string_view> Pieces(std::string_view text, std::string_view separators) {
    std::vector<std::string_view> pieces;
    for (std::size_t start = 0; (start = text.find_first_not_of(separators, start)) != text.npos;) {
        const auto end = text.find_first_of(separators, start);
        pieces.push_back(text.substr(start, end - start));
        if (end == text.npos) break;
        start = end;
    }
    return pieces;
}

std::vector<std::string_view> AllPieces(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (std::size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1)) {
        pieces.push_back(text.substr(0, end));
    }
    // The rest is a piece too: "a,,b" gives "a", "" and "b", and an empty text gives one empty
    // piece.
    pieces.push_back(text);
    return pieces;
}

std::optional<float> ParseDecimal(std::string_view text) { return ParseWithThousands<float>(text); }

std::optional<int32_t> ParseWhole(std::string_view text) {
    // Double precision keeps all digits of dates and prices.
    const auto number = ParseWithThousands<double>(text);
    // The open bounds lie one beyond the range because the cast drops the fraction: 2147483647.9
    // still fits as 2147483647, while casting 2147483648 would be undefined.
    if (!number || *number <= INT32_MIN - 1.0 || *number >= INT32_MAX + 1.0) return {};
    return static_cast<int32_t>(*number);
}

std::optional<int32_t> ParseInteger(std::string_view text) {
    return engine::ParseNumber<int32_t>(engine::Trim(text));
}

}  // namespace configuration
