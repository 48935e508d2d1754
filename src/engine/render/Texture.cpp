/*
 * Keeps a picture's pixels multiplied by alpha and notes which rectangles changed. The constructor
 * and Update both pass new pixels through Multiply, so plain colours must come in, and each pixel
 * only once.
 */
#include "engine/render/Texture.h"

#include <cstring>

#include "engine/core/GameError.h"

namespace engine {
namespace {

void Multiply(const std::uint8_t* from, std::uint8_t* to, std::size_t bytes) {
    if (to != from) std::memcpy(to, from, bytes);
    for (std::size_t i = 0; i < bytes; i += 4) {
        const unsigned alpha = to[i + 3];
        if (alpha == 255) continue;
        // Adding 127 rounds to the nearest: 255 at alpha 128 becomes 128.
        for (std::size_t c = i; c < i + 3; ++c) to[c] = std::uint8_t((to[c] * alpha + 127) / 255);
    }
}

}  // namespace

Texture::Texture(Image image, bool shrinks) : _image(std::move(image)), _shrinks(shrinks) {
    Multiply(_image.pixels.data(), _image.pixels.data(), _image.pixels.size());
}

int Texture::RowCount() const {
    return _image.width > 0 ? int(_image.pixels.size() / (std::size_t(_image.width) * 4)) : 0;
}

void Texture::Update(int x, int y, const Image& part) {
    if (x < 0 || y < 0 || x + part.width > _image.width || y + part.height > _image.height) {
        throw GameError("Texture update outside of the picture");
    }
    const std::size_t bytes = std::size_t(part.width) * 4;
    // Rows are stored from the top without gaps, so the buffer must reach down to the last row
    // written; rows that this adds are zero, thus transparent.
    const std::size_t needed = std::size_t(y + part.height) * _image.width * 4;
    if (_image.pixels.size() < needed) {
        _image.pixels.reserve(std::size_t(_image.width) * _image.height *
                              4);  // untouched memory costs nothing
        _image.pixels.resize(needed);
    }
    for (int row = 0; row < part.height; ++row) {
        Multiply(&part.pixels[row * bytes], &_image.pixels[(std::size_t(y + row) * _image.width + x) * 4],
                 bytes);
    }
    // Nobody may be there to take them.
    constexpr std::size_t Most = 256;
    // With 256 waiting, one rectangle over all rows held so far replaces them, so the list stays
    // bounded and no change is lost.
    if (_changes.size() == Most) _changes.assign(1, {0, 0, _image.width, RowCount()});
    _changes.push_back({x, y, part.width, part.height});
    ++_version;
}

}  // namespace engine
