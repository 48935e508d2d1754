#pragma once
#include "engine/render/IRenderer.h"
#include "engine/render/Texture.h"

namespace engine {

// Draws nothing: for tests, the driver's quick runs and long soak runs.
class NullRenderer : public IRenderer {
public:
    explicit NullRenderer(glm::ivec2 size = {1080, 1920}) : _size(size) {}

    glm::ivec2 Size() const override { return _size; }
    void BeginFrame() override {}
    void DrawScene(const SceneBatch&) override {}
    void DrawCanvas(const CanvasBatch&) override {}
    void EndFrame() override {}
    Image ReadPixels() override {
        return {_size.x, _size.y, std::vector<std::uint8_t>(std::size_t(_size.x) * _size.y * 4)};
    }
    Image ReadPixels(const std::shared_ptr<Texture>& target) override { return target->Pixels(); }
    const FrameCounters& Counters() const override { return _counters; }
    void Restore() override {}

private:
    glm::ivec2 _size;
    FrameCounters _counters;
};

}  // namespace engine
