#pragma once
#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

// How the texts in sheet cells are cut and how their numbers are read.
namespace configuration {

// The pieces between any of the separators. Empty ones are left out, blanks stay.
std::vector<std::string_view> Pieces(std::string_view text, std::string_view separators);

// All pieces, empty ones included.
std::vector<std::string_view> AllPieces(std::string_view text, char separator);

// Digits with an optional sign, fraction ("2.5") and exponent; blanks around are fine. Commas within the
// whole part are skipped, so "1,5" reads 15.
std::optional<float> ParseDecimal(std::string_view text);

// A decimal cut to its whole part: "-2.7" reads -2.
std::optional<int32_t> ParseWhole(std::string_view text);

// An optional sign and digits; blanks around are fine.
std::optional<int32_t> ParseInteger(std::string_view text);

}  // namespace configuration
