#include "engine/render/gles/PictureTarget.h"

#include <EGL/egl.h>
#include <GLES2/gl2ext.h>

#include <string_view>

namespace engine {

PictureTarget::PictureTarget(glm::ivec2 size, bool depth, int samples) : _size(size), _samples(samples) {
    glGenTextures(1, &_texture);
    glBindTexture(GL_TEXTURE_2D, _texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, size.x, size.y);
    for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) {
        glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    }
    for (const GLenum edge : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) {
        glTexParameteri(GL_TEXTURE_2D, edge, GL_CLAMP_TO_EDGE);
    }
    glGenFramebuffers(1, &_framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _texture, 0);
    if (depth) glGenRenderbuffers(1, &_depth);

    if (samples > 1 && SmoothOnChip()) return;
    if (samples > 1) {
        glGenRenderbuffers(1, &_smoothColour);
        glBindRenderbuffer(GL_RENDERBUFFER, _smoothColour);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_RGBA8, size.x, size.y);
        glGenFramebuffers(1, &_smoothFramebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, _smoothFramebuffer);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, _smoothColour);
    }
    if (depth) {
        glBindRenderbuffer(GL_RENDERBUFFER, _depth);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples > 1 ? samples : 0, GL_DEPTH_COMPONENT24,
                                         size.x, size.y);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, _depth);
    }
}

// Many phones smooth edges in a small memory of their own, and write out only the result: all samples would
// be four times as much, in each frame. False, and all is as before, where that can't be done.
bool PictureTarget::SmoothOnChip() {
    const std::string_view extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
    if (extensions.find("GL_EXT_multisampled_render_to_texture") == extensions.npos) return false;
    const auto attach = reinterpret_cast<PFNGLFRAMEBUFFERTEXTURE2DMULTISAMPLEEXTPROC>(
        eglGetProcAddress("glFramebufferTexture2DMultisampleEXT"));
    const auto store = reinterpret_cast<PFNGLRENDERBUFFERSTORAGEMULTISAMPLEEXTPROC>(
        eglGetProcAddress("glRenderbufferStorageMultisampleEXT"));
    if (!attach || !store) return false;

    attach(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _texture, 0, _samples);
    if (_depth) {
        glBindRenderbuffer(GL_RENDERBUFFER, _depth);
        store(GL_RENDERBUFFER, _samples, GL_DEPTH_COMPONENT24, _size.x, _size.y);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, _depth);
    }
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE) return true;
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _texture, 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, 0);
    return false;
}

PictureTarget::~PictureTarget() {
    glDeleteFramebuffers(1, &_framebuffer);
    glDeleteFramebuffers(1, &_smoothFramebuffer);
    glDeleteRenderbuffers(1, &_smoothColour);
    glDeleteRenderbuffers(1, &_depth);
    glDeleteTextures(1, &_texture);
}

void PictureTarget::Begin() const {
    constexpr GLenum Colour = GL_COLOR_ATTACHMENT0;
    glBindFramebuffer(GL_FRAMEBUFFER, _smoothFramebuffer ? _smoothFramebuffer : _framebuffer);
    glInvalidateFramebuffer(GL_FRAMEBUFFER, 1, &Colour);
    glViewport(0, 0, _size.x, _size.y);
}

void PictureTarget::Finish() const {
    constexpr GLenum Colour = GL_COLOR_ATTACHMENT0, Depth = GL_DEPTH_ATTACHMENT;
    // As long as it is drawn into: a phone writes out all the rest when it turns to another picture.
    if (_depth) glInvalidateFramebuffer(GL_FRAMEBUFFER, 1, &Depth);
    if (_smoothFramebuffer) {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, _smoothFramebuffer);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, _framebuffer);
        glBlitFramebuffer(0, 0, _size.x, _size.y, 0, 0, _size.x, _size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
        glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 1, &Colour);
    }
}

}  // namespace engine
