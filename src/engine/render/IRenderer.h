#pragma once
#include <cstdint>
#include <glm/glm.hpp>
#include <memory>

#include "engine/render/Image.h"

namespace engine {

struct CanvasBatch;
class SceneBatch;
class Texture;

// What one frame cost; the same on every machine.
struct FrameCounters {
    int drawCalls = 0;
    int triangles = 0;
    int uploads = 0;  // textures and meshes sent to the GPU
};

// Draws a frame: BeginFrame, then scenes and canvases from back to front, then EndFrame.
// Everything it is given stays the caller's and may change after the call.
class IRenderer {
public:
    virtual ~IRenderer() = default;

    virtual glm::ivec2 Size() const = 0;  // pixels

    virtual void BeginFrame() = 0;
    virtual void DrawScene(const SceneBatch& scene) = 0;
    virtual void DrawCanvas(const CanvasBatch& canvas) = 0;
    virtual void EndFrame() = 0;

    // The picture of the last finished frame.
    virtual Image ReadPixels() = 0;
    // What scenes have drawn into a texture; places that nothing covered are transparent.
    virtual Image ReadPixels(const std::shared_ptr<Texture>& target) = 0;
    virtual const FrameCounters& Counters() const = 0;

    // Gives up the graphics context and everything in it, as when the system takes it away. The next frame
    // makes it again.
    virtual void Restore() = 0;
};

}  // namespace engine
