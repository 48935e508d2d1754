#include "engine/core/Text.h"

#include <algorithm>

namespace engine {
namespace {

char LowerAscii(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + ('a' - 'A')) : c; }

bool IsAscii(std::string_view text) {
    return std::none_of(text.begin(), text.end(), [](char c) { return (c & 0x80) != 0; });
}

bool IsSurrogate(char32_t c) { return c >= 0xD800 && c < 0xE000; }

char32_t Lower(char32_t c) {
    const auto between = [c](char32_t first, char32_t last) { return c >= first && c <= last; };
    if (between('A', 'Z')) return c + 32;
    if (c < 0xC0) return c;
    if (between(0xC0, 0xDE) && c != 0xD7) return c + 32;  // À to Þ, but for ×
    // Accented Latin: capitals and small letters take turns, starting on an even or an odd number.
    if (c == 0x130) return 'i';
    if (c == 0x178) return 0xFF;
    if (between(0x100, 0x137) || between(0x14A, 0x177)) return c | 1;
    if (between(0x139, 0x148) || between(0x179, 0x17E)) return c + (c & 1);
    // Greek
    if (c == 0x386) return 0x3AC;
    if (between(0x388, 0x38A)) return c + 37;
    if (c == 0x38C) return 0x3CC;
    if (between(0x38E, 0x38F)) return c + 63;
    if (between(0x391, 0x3AB) && c != 0x3A2) return c + 32;
    // Cyrillic
    if (between(0x400, 0x40F)) return c + 80;
    if (between(0x410, 0x42F)) return c + 32;
    if (between(0x460, 0x481) || between(0x48A, 0x4BF) || between(0x4D0, 0x52F)) return c | 1;
    return c;
}

}  // namespace

char32_t TakeCharacter(std::string_view& text) {
    const auto first = static_cast<unsigned char>(text[0]);
    std::size_t length = first < 0x80   ? 1
                         : first < 0xC2 ? 0
                         : first < 0xE0 ? 2
                         : first < 0xF0 ? 3
                         : first < 0xF5 ? 4
                                        : 0;
    if (length > text.size()) length = 0;
    char32_t character = length < 2 ? first : first & (0x7F >> length);
    for (std::size_t i = 1; i < length; ++i) {
        if ((text[i] & 0xC0) != 0x80) {
            length = 0;
            break;
        }
        character = character << 6 | (text[i] & 0x3F);
    }
    // Too long a form for its value, half a pair, or beyond the last character.
    const bool wrong = length == 0 || (length == 3 && character < 0x800) ||
                       (length == 4 && character < 0x10000) || IsSurrogate(character) || character > 0x10FFFF;
    text.remove_prefix(wrong ? 1 : length);
    return wrong ? ReplacementCharacter : character;
}

void AppendCharacter(std::string& text, char32_t c) {
    const auto tail = [&](int shift) { text += static_cast<char>(0x80 | (c >> shift & 0x3F)); };
    if (c < 0x80) {
        text += static_cast<char>(c);
    } else if (c < 0x800) {
        text += static_cast<char>(0xC0 | c >> 6);
        tail(0);
    } else if (c < 0x10000) {
        text += static_cast<char>(0xE0 | c >> 12);
        tail(6);
        tail(0);
    } else {
        text += static_cast<char>(0xF0 | c >> 18);
        tail(12);
        tail(6);
        tail(0);
    }
}

bool IsUtf8(std::string_view text) { return IsAscii(text) || MendUtf8(text) == text; }

std::string MendUtf8(std::string_view text) {
    std::string mended;
    mended.reserve(text.size());
    while (!text.empty()) AppendCharacter(mended, TakeCharacter(text));
    return mended;
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    units.reserve(text.size());
    while (!text.empty()) {
        const char32_t c = TakeCharacter(text);
        if (c < 0x10000) {
            units += static_cast<char16_t>(c);
        } else {
            units += static_cast<char16_t>(0xD7C0 + (c >> 10));
            units += static_cast<char16_t>(0xDC00 + (c & 0x3FF));
        }
    }
    return units;
}

std::string FromUtf16(std::u16string_view units) {
    std::string text;
    text.reserve(units.size());
    for (std::size_t i = 0; i < units.size(); ++i) {
        char32_t c = units[i];
        if (IsSurrogate(c)) {
            const bool pair =
                c < 0xDC00 && i + 1 < units.size() && units[i + 1] >= 0xDC00 && units[i + 1] < 0xE000;
            c = pair ? 0x10000 + ((c - 0xD800) << 10) + (units[++i] - 0xDC00) : ReplacementCharacter;
        }
        AppendCharacter(text, c);
    }
    return text;
}

std::string ToLower(std::string_view text) {
    std::string lower;
    lower.reserve(text.size());
    while (!text.empty()) AppendCharacter(lower, Lower(TakeCharacter(text)));
    return lower;
}

bool SameIgnoringCase(std::string_view a, std::string_view b) {
    return a.size() == b.size() && std::equal(a.begin(), a.end(), b.begin(),
                                              [](char x, char y) { return LowerAscii(x) == LowerAscii(y); });
}

std::string_view Trim(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\v\f";
    const auto first = text.find_first_not_of(blanks);
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

}  // namespace engine
