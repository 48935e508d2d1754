#include "engine/render/Texture.h"

#include <algorithm>
#include <cstring>

#include "engine/core/GameError.h"

namespace engine {

Texture::Texture(Image image) : _image(std::move(image)), _changedTo(RowCount()) {}

int Texture::RowCount() const {
    return _image.width > 0 ? int(_image.pixels.size() / (std::size_t(_image.width) * 4)) : 0;
}

void Texture::Update(int x, int y, const Image& part) {
    if (x < 0 || y < 0 || x + part.width > _image.width || y + part.height > _image.height) {
        throw GameError("Texture update outside of the picture");
    }
    const std::size_t bytes = std::size_t(part.width) * 4;
    const std::size_t needed = std::size_t(y + part.height) * _image.width * 4;
    if (_image.pixels.size() < needed) {
        _image.pixels.reserve(std::size_t(_image.width) * _image.height *
                              4);  // untouched memory costs nothing
        _image.pixels.resize(needed);
    }
    for (int row = 0; row < part.height; ++row) {
        std::memcpy(&_image.pixels[(std::size_t(y + row) * _image.width + x) * 4], &part.pixels[row * bytes],
                    bytes);
    }
    _changedFrom = std::min(_changedFrom, y);
    _changedTo = std::max(_changedTo, y + part.height);
    ++_version;
}

Texture::Rows Texture::TakeChangedRows() const {
    const Rows rows{std::min(_changedFrom, _changedTo), _changedTo};
    _changedFrom = _image.height;
    _changedTo = 0;
    return rows;
}

}  // namespace engine
