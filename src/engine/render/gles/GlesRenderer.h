#pragma once
#include <memory>

#include "engine/render/IRenderer.h"

namespace engine {

class IGraphicsContext;

// Draws with OpenGL ES 3 into a window or off-screen. The context must outlive it.
class GlesRenderer final : public IRenderer {
public:
    explicit GlesRenderer(IGraphicsContext& context);
    ~GlesRenderer() override;

    glm::ivec2 Size() const override;
    void BeginFrame() override;
    void DrawScene(const SceneBatch& scene) override;
    void DrawCanvas(const CanvasBatch& canvas) override;
    void EndFrame() override;
    Image ReadPixels() override;
    Image ReadPixels(const std::shared_ptr<Texture>& target) override;
    const FrameCounters& Counters() const override { return _counters; }
    void Restore() override;

    // No GPU: without limits a large window would stutter.
    bool DrawsInSoftware() const;
    // Draws scenes coarser than their cameras ask for; canvases stay sharp. A resolution of 0.5 means half
    // the pixels in each direction.
    void LimitScenes(float resolution, int quality);

private:
    struct Objects;  // everything that lives on the GPU

    IGraphicsContext& _context;
    std::unique_ptr<Objects> _objects;
    int _generation = 0;  // of the context that the objects are in
    glm::ivec2 _size;
    float _resolution = 1;
    int _quality = 1;
    FrameCounters _counters;
};

}  // namespace engine
