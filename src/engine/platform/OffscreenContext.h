#pragma once
#include "engine/platform/IGraphicsContext.h"

namespace engine {

// Draws without a display, in software where there is no GPU.
class OffscreenContext final : public IGraphicsContext {
public:
    explicit OffscreenContext(glm::ivec2 size);
    ~OffscreenContext() override;

    glm::ivec2 Size() const override { return _size; }
    unsigned Framebuffer() const override { return _framebuffer; }
    void Show() override;  // waits until the picture is finished
    void Restore() override;
    int Generation() const override { return _generation; }

private:
    void Open();
    void Close();

    glm::ivec2 _size;
    void* _display = nullptr;
    void* _context = nullptr;
    unsigned _framebuffer = 0, _colour = 0;
    int _generation = 0;
};

}  // namespace engine
