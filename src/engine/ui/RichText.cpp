#include "engine/ui/RichText.h"

#include "engine/core/Text.h"

namespace engine {
namespace {

// Takes "<color=…>" from the front of the text when there is a valid one.
std::optional<std::uint32_t> TakeColour(std::string_view& text) {
    constexpr std::string_view Start = "<color=";
    if (!text.starts_with(Start)) return {};
    const std::size_t end = text.find('>');
    if (end == text.npos) return {};
    std::string_view value = text.substr(Start.size(), end - Start.size());
    if (value.size() > 2 && value.front() == '"' && value.back() == '"') {
        value = value.substr(1, value.size() - 2);
    }
    const auto colour = ParseColour(value);
    if (!colour) return {};
    text.remove_prefix(end + 1);
    return PackColour(*colour);
}

}  // namespace

void ParseRichText(std::string_view text, std::vector<RichCharacter>& characters) {
    constexpr std::string_view End = "</color>";
    constexpr std::size_t Deepest = 16;
    std::uint32_t colours[Deepest] = {};
    std::size_t depth = 0;
    characters.clear();
    while (!text.empty()) {
        if (text.front() == '<') {
            if (depth + 1 < Deepest) {
                if (const auto colour = TakeColour(text)) {
                    colours[++depth] = *colour;
                    continue;
                }
            }
            if (depth > 0 && text.starts_with(End)) {
                text.remove_prefix(End.size());
                --depth;
                continue;
            }
        }
        const char32_t character = TakeCharacter(text);
        if (character != '\r') characters.push_back({character, colours[depth]});
    }
}

}  // namespace engine
