#pragma once
#include <string>
#include <string_view>

// Texts are UTF-8 everywhere. Broken bytes never fail; they read as the replacement character U+FFFD.
namespace engine {

constexpr char32_t ReplacementCharacter = 0xFFFD;

// Takes the first character off the text, which must not be empty.
char32_t TakeCharacter(std::string_view& text);
void AppendCharacter(std::string& text, char32_t character);

bool IsUtf8(std::string_view text);
std::string MendUtf8(std::string_view text);

// The text as 16-bit units, in which some file formats and lengths are defined. A surrogate without its other
// half comes back as the replacement character.
std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view units);

// Lower-case letters: Latin with its accents, Greek and Cyrillic. Other scripts stay as they are.
std::string ToLower(std::string_view text);

// Only the letters A to Z are alike in both cases: for names in code and files.
bool SameIgnoringCase(std::string_view a, std::string_view b);

// Without the blanks at both ends.
std::string_view Trim(std::string_view text);

}  // namespace engine
