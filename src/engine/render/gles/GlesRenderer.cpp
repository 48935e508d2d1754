#include "engine/render/gles/GlesRenderer.h"

#include <algorithm>
#include <optional>
#include <string_view>

#include "engine/platform/IGraphicsContext.h"
#include "engine/render/gles/CanvasPainter.h"
#include "engine/render/gles/GlTextures.h"
#include "engine/render/gles/ScenePainter.h"

namespace engine {

struct GlesRenderer::Objects {
    GlTextures textures;
    CanvasPainter canvas;
    std::optional<ScenePainter> scene;  // from the first scene on: a splash needs none of its shaders
};

GlesRenderer::GlesRenderer(IGraphicsContext& context)
    : _context(context),
      _objects(std::make_unique<Objects>()),
      _generation(context.Generation()),
      _size(context.Size()) {}

GlesRenderer::~GlesRenderer() = default;

glm::ivec2 GlesRenderer::Size() const { return _context.Size(); }

bool GlesRenderer::DrawsInSoftware() const {
    const std::string_view name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return name.find("llvmpipe") != name.npos || name.find("softpipe") != name.npos ||
           name.find("SwiftShader") != name.npos;
}

void GlesRenderer::LimitScenes(float resolution, int quality) {
    _resolution = resolution;
    _quality = quality;
}

void GlesRenderer::BeginFrame() {
    if (_generation != _context.Generation()) {
        _objects.reset();
        _objects = std::make_unique<Objects>();
        _generation = _context.Generation();
    }
    _size = _context.Size();
    _counters = {};
    glBindFramebuffer(GL_FRAMEBUFFER, _context.Framebuffer());
    glViewport(0, 0, _size.x, _size.y);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
}

void GlesRenderer::DrawScene(const SceneBatch& scene) {
    const std::shared_ptr<Texture>& target = scene.view.target;
    const GLuint framebuffer = target ? _objects->textures.DrawInto(target) : _context.Framebuffer();
    const glm::ivec2 size = target ? glm::ivec2(target->Width(), target->Height()) : _size;
    const ScenePainter::Detail detail{target ? 1 : _resolution, std::min(_quality, scene.post.quality)};
    if (!_objects->scene) _objects->scene.emplace();
    _objects->scene->Draw(scene, framebuffer, size, detail, _objects->textures, _counters);
}

void GlesRenderer::DrawCanvas(const CanvasBatch& canvas) {
    glBindFramebuffer(GL_FRAMEBUFFER, _context.Framebuffer());
    glViewport(0, 0, _size.x, _size.y);
    _objects->canvas.Draw(canvas, _size, _objects->textures, _counters);
}

void GlesRenderer::EndFrame() {
    _objects->textures.ReleaseUnused();
    if (_objects->scene) _objects->scene->ReleaseUnused();
    _context.Show();
}

Image GlesRenderer::ReadPixels() {
    Image image{_size.x, _size.y, std::vector<std::uint8_t>(std::size_t(_size.x) * _size.y * 4)};
    glBindFramebuffer(GL_FRAMEBUFFER, _context.Framebuffer());
    glReadPixels(0, 0, _size.x, _size.y, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    // OpenGL's first row is the lowest; what shines through the window is not part of the picture.
    const std::ptrdiff_t row = std::ptrdiff_t(_size.x) * 4;
    for (int top = 0, bottom = _size.y - 1; top < bottom; ++top, --bottom) {
        std::swap_ranges(image.pixels.begin() + top * row, image.pixels.begin() + (top + 1) * row,
                         image.pixels.begin() + bottom * row);
    }
    for (std::size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255;
    return image;
}

Image GlesRenderer::ReadPixels(const std::shared_ptr<Texture>& target) {
    const int width = target->Width(), height = target->Height();
    Image image{width, height, std::vector<std::uint8_t>(std::size_t(width) * height * 4)};
    glBindFramebuffer(GL_FRAMEBUFFER, _objects->textures.DrawInto(target));
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    // The GPU keeps colours multiplied by alpha.
    for (std::size_t i = 0; i < image.pixels.size(); i += 4) {
        const int alpha = image.pixels[i + 3];
        if (alpha == 0 || alpha == 255) continue;
        for (std::size_t c = i; c < i + 3; ++c) {
            image.pixels[c] = std::uint8_t(std::min(255, image.pixels[c] * 255 / alpha));
        }
    }
    return image;
}

void GlesRenderer::Restore() {
    _objects.reset();  // while their own context is still there
    _context.Restore();
}

}  // namespace engine
