#include "engine/core/Packing.h"

#include <openssl/evp.h>
#include <zlib.h>

#include <algorithm>

#include "engine/core/GameError.h"

namespace engine {
namespace {

constexpr int GZipWindow = MAX_WBITS + 16;         // 16: with the header and checksum of a GZip file
constexpr std::size_t LargestUnpacked = 32 << 20;  // bytes; a hostile file can unpack to gigabytes

// zlib doesn't write to its input, but its interface forgot to say so.
Bytef* Bytes(std::string_view data) { return reinterpret_cast<Bytef*>(const_cast<char*>(data.data())); }

// A GZip file ends with the size of what is in it. Files lie: it is only the first guess.
std::size_t StatedSize(std::string_view packed) {
    std::size_t size = 0;
    for (std::size_t i = 1; i <= 4 && i <= packed.size(); ++i) {
        size = size << 8 | static_cast<unsigned char>(packed[packed.size() - i]);
    }
    return std::clamp<std::size_t>(size, 64, packed.size() * 16 + 64);
}

}  // namespace

std::string GZip(std::string_view data) {
    z_stream stream{};
    if (deflateInit2(&stream, Z_BEST_SPEED, Z_DEFLATED, GZipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK) {
        throw GameError("GZip is out of memory");
    }
    std::string packed(deflateBound(&stream, data.size()), '\0');
    stream.next_in = Bytes(data);
    stream.avail_in = static_cast<uInt>(data.size());
    stream.next_out = Bytes(packed);
    stream.avail_out = static_cast<uInt>(packed.size());
    const int result = deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    if (result != Z_STREAM_END) throw GameError("Too much data for GZip");
    return packed;
}

std::string UnGZip(std::string_view packed) {
    z_stream stream{};
    if (inflateInit2(&stream, GZipWindow) != Z_OK) throw GameError("GZip is out of memory");
    stream.next_in = Bytes(packed);
    stream.avail_in = static_cast<uInt>(packed.size());
    std::string data;
    int result = Z_OK;
    while (result == Z_OK && data.size() < LargestUnpacked) {
        const std::size_t filled = data.size();
        data.resize(std::min(LargestUnpacked, filled == 0 ? StatedSize(packed) : filled * 2));
        stream.next_out = Bytes(data) + filled;
        stream.avail_out = static_cast<uInt>(data.size() - filled);
        result = inflate(&stream, Z_NO_FLUSH);
        data.resize(stream.total_out);
    }
    inflateEnd(&stream);
    if (result != Z_STREAM_END) throw GameError("The data is no complete GZip file");
    return data;
}

std::string ToBase64(std::string_view data) {
    std::string text((data.size() + 2) / 3 * 4 + 1, '\0');
    const int size = EVP_EncodeBlock(Bytes(text), Bytes(data), static_cast<int>(data.size()));
    text.resize(static_cast<std::size_t>(size));
    return text;
}

std::string FromBase64(std::string_view text) {
    const std::size_t end = std::min(text.find('='), text.size()), padding = text.size() - end;
    std::string data(text.size() / 4 * 3, '\0');
    const int size = EVP_DecodeBlock(Bytes(data), Bytes(text), static_cast<int>(text.size()));
    if (size != static_cast<int>(data.size()) || text.size() % 4 != 0 || padding > 2 ||
        text.find_first_not_of('=', end) != text.npos) {
        throw GameError("The text is no Base64");
    }
    data.resize(data.size() - padding);
    return data;
}

}  // namespace engine
