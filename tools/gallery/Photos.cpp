/*
 * Photographs things one at a time with an orthographic camera that draws into a texture.
 * TakePhotos places a thing, lets three seconds pass, and has the Studio photograph it twice:
 * small, to measure it by the pixels that aren't transparent, then at full size with the camera
 * moved and fitted to it. The thing is destroyed before the next is placed, so that it doesn't
 * show in that picture.
 */
#include "Photos.h"

#include <algorithm>
#include <cstdio>

#include "Sheet.h"
#include "engine/core/GameError.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/render/Camera.h"
#include "engine/render/Png.h"
#include "engine/render/Stage.h"
#include "engine/render/Texture.h"
#include "engine/render/gles/GlesRenderer.h"
#include "engine/scene/Frame.h"

using namespace engine;

namespace {

// The way the camera looks: along z and about 20 degrees downwards.
const glm::vec3 Gaze = glm::normalize(glm::vec3(0, -0.35f, 0.94f));

// From the first to the last row and column in which something is seen; both 0 when nothing is.
struct Extent {
    glm::vec2 from{0}, to{0};
};

Extent FindThing(const Image& picture) {
    glm::ivec2 from(picture.width, picture.height), to(0);
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            // The fourth byte of a pixel is its alpha. Below 8 of 255 counts as empty, so a faint
            // haze doesn't widen the thing.
            if (picture.pixels[4 * (std::size_t(y) * picture.width + x) + 3] < 8) continue;
            from = glm::min(from, glm::ivec2(x, y));
            // One past the pixel, so that `to - from` is the size; any pixel found also makes to.x
            // at least 1, which the last line relies on.
            to = glm::max(to, glm::ivec2(x + 1, y + 1));
        }
    }
    return to.x > 0 ? Extent{from, to} : Extent{};
}

class Studio {
public:
    explicit Studio(glm::ivec2 size) : _size(size), _context({16, 16}), _renderer(_context) {
        const auto eye = SceneObject::Create("Camera");
        _camera = &eye->AddComponent<Camera>();
        _camera->Orthographic = true;
        eye->SetForward(Gaze);
    }

    // First from afar, to see how large it is.
    Image Take() {
        constexpr float Everything = 12, Border = 1.08f;  // metres; times the thing's own size
        constexpr int Least = 512;                        // pixels from top to bottom
        // For 1400 × 2048 this is 350 × 512, the same shape as the final picture.
        const glm::vec2 small = glm::vec2(_size) * (float(Least) / float(_size.y));
        const Extent thing = FindThing(TakeAt({0, 0}, Everything, small));
        if (thing.to.x == 0) throw GameError("nothing can be seen");
        // About 42.7 pixels: a thing 128 pixels tall is 3 metres.
        const float metre = float(Least) / Everything;
        const glm::vec2 seen = (thing.to - thing.from) / metre;
        const glm::vec2 middle = ((thing.from + thing.to) / 2.0f - small / 2.0f) / metre;
        const float aspect = float(_size.x) / float(_size.y);
        // Rows count downwards, hence the minus. The height must also hold the width: 2 metres
        // wide and 1 tall at an aspect of 0.68 needs 2.93 metres, or 3.16 with the border.
        return TakeAt({middle.x, -middle.y}, std::max(seen.y, seen.x / aspect) * Border, _size);
    }

private:
    // `at` is in the picture's plane, x to the right and y up.
    Image TakeAt(glm::vec2 at, float height, glm::ivec2 size) {
        const glm::vec3 right = glm::normalize(glm::cross(glm::vec3(0, 1, 0), Gaze));
        const glm::vec3 up = glm::cross(Gaze, right);
        // Drawn back along the gaze. Without perspective the distance doesn't change the size.
        _camera->Owner().SetPosition(right * at.x + up * at.y - Gaze * 50.0f);
        _camera->OrthographicSize = height / 2;
        _camera->Target = Texture::Target(size.x, size.y);
        Image taken;
        // Asked for before the frame is drawn. The callback fills a local variable, so it has to
        // run before this method returns.
        Stage::Get().Photograph(_camera->Target, [&](const Image& picture) { taken = picture; });
        _renderer.BeginFrame();
        Stage::Get().Draw(_renderer, 2);
        _renderer.EndFrame();
        return taken;
    }

    // The order matters: the renderer is built from the context, so it's made after it and
    // destroyed before it.
    glm::ivec2 _size;
    OffscreenContext _context;
    GlesRenderer _renderer;
    Handle<Camera> _camera;
};

}  // namespace

void TakePhotos(const std::filesystem::path& folder, float scale, std::span<char*> names) {
    const glm::ivec2 size(glm::vec2(1400, 2048) * scale);
    // Written so that NaN is refused too, as is a scale that leaves no pixel of width, such as
    // 0.0005.
    if (!(scale > 0 && scale <= 4) || size.x < 1)
        throw GameError("the scale has to be above 0, and 4 at most");
    std::filesystem::create_directories(folder);
    Studio studio(size);
    for (const std::string name : names) {
        const auto thing = Place(name);
        constexpr int Frames = 3 * 60;  // until it stands as it mostly does
        for (int i = 0; i < Frames; ++i) Frame::Current().Step(1 / 60.0f);
        const std::filesystem::path file = folder / (NameOf(name) + ".png");
        WritePng(file, studio.Take());
        std::printf("%s\n", file.c_str());
        thing->Destroy();
        // A step without time after Destroy, so that the thing is gone before the next one comes.
        Frame::Current().Step(0);
    }
}
