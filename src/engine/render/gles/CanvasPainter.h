#pragma once
#include "engine/render/IRenderer.h"
#include "engine/render/gles/GlProgram.h"

namespace engine {

class GlTextures;

// Draws canvas batches into the bound framebuffer.
class CanvasPainter {
public:
    CanvasPainter();
    ~CanvasPainter();

    void Draw(const CanvasBatch& canvas, glm::ivec2 size, GlTextures& textures, FrameCounters& counters);

private:
    GlProgram _program;
    GLuint _array = 0, _vertices = 0, _indices = 0;
};

}  // namespace engine
