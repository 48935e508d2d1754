#include "engine/core/Colour.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Text.h"

namespace engine {
namespace {

struct ColourWord {
    std::string_view name;
    std::uint32_t rgb;
};

constexpr ColourWord Words[] = {
    {"black", 0x000000},  {"blue", 0x0000ff},    {"brown", 0xa52a2a},  {"cyan", 0x00ffff},
    {"green", 0x008000},  {"grey", 0x808080},    {"gray", 0x808080},   {"lightblue", 0xadd8e6},
    {"lime", 0x00ff00},   {"magenta", 0xff00ff}, {"navy", 0x000080},   {"olive", 0x808000},
    {"orange", 0xffa500}, {"purple", 0x800080},  {"red", 0xff0000},    {"silver", 0xc0c0c0},
    {"teal", 0x008080},   {"white", 0xffffff},   {"yellow", 0xffff00},
};

int HexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    c = char(c | 0x20);
    return c >= 'a' && c <= 'f' ? c - 'a' + 10 : -1;
}

Colour FromRgb(std::uint32_t rgb) {
    return {float(rgb >> 16) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, 1};
}

}  // namespace

std::optional<Colour> ParseColour(std::string_view text) {
    if (!text.starts_with('#')) {
        for (const ColourWord& word : Words) {
            if (SameIgnoringCase(word.name, text)) return FromRgb(word.rgb);
        }
        return {};
    }
    text.remove_prefix(1);
    if (text.size() != 6 && text.size() != 8) return {};
    Colour colour{0, 0, 0, 1};
    for (std::size_t i = 0; i < text.size(); i += 2) {
        const int high = HexDigit(text[i]), low = HexDigit(text[i + 1]);
        if (high < 0 || low < 0) return {};
        colour[int(i / 2)] = float(high * 16 + low) / 255;
    }
    return colour;
}

std::uint32_t PackColour(const Colour& colour) {
    std::uint32_t packed = 0;
    for (int i = 0; i < 4; ++i) {
        packed |= std::uint32_t(std::clamp(colour[i], 0.f, 1.f) * 255 + 0.5f) << (8 * i);
    }
    return packed;
}

Colour UnpackColour(std::uint32_t colour) {
    return Colour(colour & 255, colour >> 8 & 255, colour >> 16 & 255, colour >> 24) / 255.0f;
}

std::uint32_t MixPacked(std::uint32_t a, std::uint32_t b, float t) {
    if (a == b) return a;
    std::uint32_t mixed = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        const float from = float(a >> shift & 255), to = float(b >> shift & 255);
        mixed |= std::uint32_t(from + (to - from) * t + 0.5f) << shift;
    }
    return mixed;
}

std::string ToHex(const Colour& colour) {
    constexpr char Digits[] = "0123456789ABCDEF";
    const std::uint32_t packed = PackColour(colour);
    std::string text = "#";
    for (int i = 0; i < 4; ++i) {
        const std::uint32_t byte = packed >> (8 * i) & 255;
        text += Digits[byte >> 4];
        text += Digits[byte & 15];
    }
    return text;
}

}  // namespace engine
