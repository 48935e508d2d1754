/*
 * Hashes the bytes in one call to OpenSSL, then spells each byte of the digest as two digits, high
 * half first.
 */
#include "engine/core/Hash.h"

#include <openssl/sha.h>

namespace engine {

std::string Sha256(std::string_view data) {
    unsigned char digest[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(data.data()), data.size(), digest);
    std::string text;
    for (const unsigned char byte : digest) {
        text += "0123456789ABCDEF"[byte >> 4];
        text += "0123456789ABCDEF"[byte & 15];
    }
    return text;
}

}  // namespace engine
