#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// The same number for the same text in every build: for seeds and files, not for secrets.
constexpr std::uint64_t StableHash(std::string_view text) {
    std::uint64_t hash = 0xCBF29CE484222325;  // FNV-1a
    for (const char c : text) hash = (hash ^ static_cast<unsigned char>(c)) * 0x100000001B3;
    return hash;
}

// The SHA-256 digest as 64 upper-case hexadecimal digits.
std::string Sha256(std::string_view data);

}  // namespace engine
