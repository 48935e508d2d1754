#pragma once
#include <string>
#include <string_view>

namespace configuration {

// How saved texts are kept from idle eyes and made small. No protection against anybody who wants to read
// them.
class SecurityUtilities {
public:
    // Scrambles a text, and unscrambles it again.
    static std::string XOR(std::string_view input);

    // GZip as Base64 text.
    static std::string Compress(std::string_view uncompressed);
    // Throws GameError when the text is anything else.
    static std::string Decompress(std::string_view compressed);

private:
    static const char* const SECURITY_KEY;
};

// The digest by which the server names a document: 64 upper-case hexadecimal digits, or nothing for an empty
// text.
class HashExtractor {
public:
    static std::string ComputeHash(std::string_view source);
};

}  // namespace configuration
