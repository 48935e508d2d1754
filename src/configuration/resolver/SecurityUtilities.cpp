/*
 * Packs, scrambles and digests texts. Stored documents go through Compress and then XOR and are
 * read in the reverse order, while downloads only need Decompress.
 */
#include "configuration/resolver/SecurityUtilities.h"

#include <algorithm>

#include "engine/core/Hash.h"
#include "engine/core/Packing.h"
#include "engine/core/Text.h"

namespace configuration {
namespace {

// The key must have at least this many characters, as Scramble reads key[0] to key[29] and then
// starts over.
constexpr std::size_t KeyLength = 30;
constexpr std::string_view Utf8Mark = "\xEF\xBB\xBF";

template <class Text>
void Scramble(Text& text, const char* key) {
    std::size_t at = 0;
    for (auto& unit : text) {
        // Doing it twice restores the text: 65 ^ 3 is 66, and 66 ^ 3 is 65.
        unit = static_cast<typename Text::value_type>(unit ^ key[at]);
        if (++at == KeyLength) at = 0;
    }
}

bool IsAscii(std::string_view text) {
    // Without the cast, bytes from 128 up would be negative where char is signed, and pass.
    return std::ranges::all_of(text, [](char c) { return static_cast<unsigned char>(c) < 128; });
}

}  // namespace

std::string SecurityUtilities::XOR(std::string_view input) {
    // Only a shortcut: each ASCII character is one 16-bit unit, so both ways give the same result.
    if (IsAscii(input)) {
        std::string text(input);
        Scramble(text, SECURITY_KEY);
        return text;
    }
    // The format counts in 16-bit units. The key changes only their lowest 7 bits, so pairs stay pairs.
    std::u16string units = engine::ToUtf16(input);
    Scramble(units, SECURITY_KEY);
    return engine::FromUtf16(units);
}

std::string SecurityUtilities::Compress(std::string_view uncompressed) {
    return engine::ToBase64(engine::GZip(std::string(Utf8Mark).append(uncompressed)));
}

std::string SecurityUtilities::Decompress(std::string_view compressed) {
    std::string text = engine::UnGZip(engine::FromBase64(compressed));
    if (text.starts_with(Utf8Mark)) text.erase(0, Utf8Mark.size());
    return text;
}

std::string HashExtractor::ComputeHash(std::string_view source) {
    return source.empty() ? std::string() : engine::Sha256(source);
}

}  // namespace configuration
