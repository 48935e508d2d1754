#pragma once
#include <GLES3/gl3.h>

#include <cstddef>

namespace engine {

// A list that shaders read by index, filled anew each frame. Kept in a texture, as OpenGL ES 3.0 has
// no storage buffers; element i is texel (i mod Width, i / Width).
class GlList {
public:
    static constexpr int Width = 1024;

    GlList(GLenum internalFormat, GLenum format, GLenum type, std::size_t elementSize);
    ~GlList();
    GlList(const GlList&) = delete;
    GlList& operator=(const GlList&) = delete;

    // Also binds it.
    void Fill(const void* elements, std::size_t count);

private:
    // Taking turns, so that the GPU need not have finished the last frame.
    static constexpr int Turns = 3;
    struct Copy {
        GLuint texture = 0;
        int rows = 0;
    };

    GLenum _internalFormat, _format, _type;
    std::size_t _elementSize;
    Copy _copies[Turns];
    int _turn = 0;
};

}  // namespace engine
