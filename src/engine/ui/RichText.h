#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Colour.h"

namespace engine {

// A character as it is shown, with its colour where the text sets one.
struct RichCharacter {
    char32_t character = 0;
    std::uint32_t colour = 0;  // packed; 0: the label's own
};

// Understands <color=red>, <color=#rrggbb>, <color=#rrggbbaa> and </color>, nested. Anything else in
// angle brackets is plain text. Broken UTF-8 becomes U+FFFD. `characters` is refilled.
void ParseRichText(std::string_view text, std::vector<RichCharacter>& characters);

}  // namespace engine
