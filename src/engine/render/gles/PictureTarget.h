#pragma once
#include <GLES3/gl3.h>

#include <glm/glm.hpp>

namespace engine {

// A texture to draw into, with depth if asked for, and with smoothed edges where `samples` is above 1.
class PictureTarget {
public:
    PictureTarget(glm::ivec2 size, bool depth, int samples = 1);
    ~PictureTarget();
    PictureTarget(const PictureTarget&) = delete;
    PictureTarget& operator=(const PictureTarget&) = delete;

    glm::ivec2 Size() const { return _size; }
    int Samples() const { return _samples; }

    // Later drawing goes here, and must cover all of it: what was there may be gone.
    void Begin() const;
    // Afterwards Texture holds what was drawn.
    void Finish() const;
    GLuint Texture() const { return _texture; }

private:
    bool SmoothOnChip();

    glm::ivec2 _size;
    int _samples;
    GLuint _texture = 0, _framebuffer = 0;
    GLuint _depth = 0;
    GLuint _smoothColour = 0, _smoothFramebuffer = 0;
};

}  // namespace engine
