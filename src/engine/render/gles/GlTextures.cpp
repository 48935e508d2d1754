#include "engine/render/gles/GlTextures.h"

#include <array>

namespace engine {
namespace {

GLuint MakeTexture() {
    GLuint id = 0;
    glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D, id);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return id;
}

}  // namespace

GlTextures::GlTextures() : _white(MakeTexture()) {
    constexpr int Side = 3;  // no power of two, as the atlas's pages
    std::array<std::uint8_t, Side * Side * 4> white;
    white.fill(255);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, Side, Side, 0, GL_RGBA, GL_UNSIGNED_BYTE, white.data());
}

GlTextures::~GlTextures() {
    glDeleteTextures(1, &_white);
    for (auto& [texture, copy] : _copies) Release(copy);
}

void GlTextures::Release(const Copy& copy) {
    glDeleteTextures(1, &copy.id);
    glDeleteFramebuffers(1, &copy.framebuffer);
}

bool GlTextures::Bind(const std::shared_ptr<Texture>& texture) {
    if (!texture) {
        glBindTexture(GL_TEXTURE_2D, _white);
        return false;
    }
    Copy& copy = _copies[texture.get()];
    if (copy.id && copy.texture.expired()) {  // a new texture at the place of one that has gone
        Release(copy);
        copy = {};
    }
    if (copy.id) {
        glBindTexture(GL_TEXTURE_2D, copy.id);
    } else {
        copy.texture = texture;
        copy.id = MakeTexture();
    }
    if (copy.version == texture->Version()) return false;
    Upload(*texture, copy);
    return true;
}

void GlTextures::Upload(const Texture& texture, Copy& copy) {
    const Image& image = texture.Pixels();
    std::vector<Texture::Part> changes = texture.TakeChanges();
    if (copy.version == 0) {
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, image.width, image.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     nullptr);
        changes.assign(1, {0, 0, image.width, texture.RowCount()});
    }
    glPixelStorei(GL_UNPACK_ROW_LENGTH, image.width);
    for (const Texture::Part& part : changes) {
        if (part.height == 0) continue;
        const std::size_t first = (std::size_t(part.y) * image.width + part.x) * 4;
        glTexSubImage2D(GL_TEXTURE_2D, 0, part.x, part.y, part.width, part.height, GL_RGBA, GL_UNSIGNED_BYTE,
                        &image.pixels[first]);
    }
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
    if (texture.Shrinks()) glGenerateMipmap(GL_TEXTURE_2D);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    texture.Shrinks() ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    copy.version = texture.Version();
}

GLuint GlTextures::DrawInto(const std::shared_ptr<Texture>& texture) {
    Bind(texture);
    Copy& copy = _copies[texture.get()];
    if (!copy.framebuffer) {
        glGenFramebuffers(1, &copy.framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, copy.framebuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, copy.id, 0);
    }
    return copy.framebuffer;
}

void GlTextures::ReleaseUnused() {
    std::erase_if(_copies, [](auto& entry) {
        if (!entry.second.texture.expired()) return false;
        Release(entry.second);
        return true;
    });
}

}  // namespace engine
