/*
 * Copies the text word by word and puts the lowercased beginning of each word behind it, as far as
 * the growth owed so far asks for.
 */
#include "framework/text/Lengthen.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Text.h"

namespace framework {

std::string Lengthen(const std::string& text) {
    constexpr std::size_t LongestLabel = 3;  // words
    constexpr float LabelGrowth = 0.8f, SentenceGrowth = 0.35f;
    const auto isSpace = [](char c) { return c == ' ' || c == '\n'; };
    // Counts the gaps, not the words: up to two spaces or line breaks make a label.
    const bool isLabel = std::ranges::count_if(text, isSpace) < static_cast<long>(LongestLabel);

    std::string longer;
    float missing = 0;  // letters still to be added
    for (std::size_t at = 0; at < text.size();) {
        if (isSpace(text[at])) {
            longer += text[at++];
            continue;
        }
        const std::size_t end = std::min(text.find_first_of(" \n", at), text.size());
        const std::string word = text.substr(at, end - at);
        longer += word;
        missing += static_cast<float>(word.size()) * (isLabel ? LabelGrowth : SentenceGrowth);
        // Only the letters that a word starts with may be repeated. "{0}" starts with none, so it
        // stays whole, and its share is carried to the words after it.
        const auto letters = std::ranges::find_if_not(
            word, [](char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); });
        const auto add = std::min<long>(std::lround(missing), letters - word.begin());
        longer += engine::ToLower(word.substr(0, static_cast<std::size_t>(add)));
        // The remainder carries over, also below zero after rounding up. The label "Shop" is owed
        // 4 × 0.8 = 3.2 letters, becomes "Shopsho" and leaves 0.2.
        missing -= static_cast<float>(add);
        at = end;
    }
    return longer;
}

}  // namespace framework
