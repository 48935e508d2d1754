#pragma once
#include <string>
#include <string_view>

namespace engine {

// The SHA-256 digest as 64 upper-case hexadecimal digits.
std::string Sha256(std::string_view data);

}  // namespace engine
