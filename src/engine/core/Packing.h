#pragma once
#include <string>
#include <string_view>

// Bytes made small (GZip) and made text (Base64). Reading throws a GameError on anything else.
namespace engine {

std::string GZip(std::string_view data);  // fast rather than small
std::string UnGZip(std::string_view packed);

std::string ToBase64(std::string_view data);
std::string FromBase64(std::string_view text);

}  // namespace engine
