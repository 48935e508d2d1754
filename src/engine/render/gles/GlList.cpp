#include "engine/render/gles/GlList.h"

#include <algorithm>

namespace engine {

GlList::GlList(GLenum internalFormat, GLenum format, GLenum type, std::size_t elementSize)
    : _internalFormat(internalFormat), _format(format), _type(type), _elementSize(elementSize) {}

GlList::~GlList() {
    for (Copy& copy : _copies) glDeleteTextures(1, &copy.texture);
}

void GlList::Fill(const void* elements, std::size_t count) {
    _turn = (_turn + 1) % Turns;
    Copy& copy = _copies[_turn];
    const int rows = int((count + Width - 1) / Width);
    if (rows > copy.rows || !copy.texture) {
        copy.rows = std::max({rows, copy.rows * 2, 4});
        glDeleteTextures(1, &copy.texture);
        glGenTextures(1, &copy.texture);
        glBindTexture(GL_TEXTURE_2D, copy.texture);
        glTexStorage2D(GL_TEXTURE_2D, 1, _internalFormat, Width, copy.rows);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    }
    glBindTexture(GL_TEXTURE_2D, copy.texture);
    const auto* bytes = static_cast<const std::byte*>(elements);
    const int full = int(count / Width), rest = int(count % Width);
    if (full) glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, Width, full, _format, _type, bytes);
    if (rest) {
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, full, rest, 1, _format, _type,
                        bytes + std::size_t(full) * Width * _elementSize);
    }
}

}  // namespace engine
