#pragma once
#include <memory>

#include "engine/render/Image.h"

namespace engine {

// A picture that the renderer can draw. Keeps its pixels, so that it can be made again after the
// graphics context was lost. Change the pixels through Update; the renderer uploads them when next used.
class Texture {
public:
    explicit Texture(Image image) : _image(std::move(image)), _changedTo(_image.height) {}

    // A texture without pixels of its own: a camera draws into it.
    static std::shared_ptr<Texture> Target(int width, int height) {
        return std::make_shared<Texture>(Image{width, height, {}});
    }

    int Width() const { return _image.width; }
    int Height() const { return _image.height; }
    const Image& Pixels() const { return _image; }

    // Writes a rectangle of pixels; it must lie inside.
    void Update(int x, int y, const Image& part);

    // Counts the changes, for the renderer's cache.
    std::uint32_t Version() const { return _version; }

    // The rows changed since the last call, first and one past the last. Only for the renderer.
    struct Rows {
        int from, to;
    };
    Rows TakeChangedRows() const;

private:
    Image _image;
    std::uint32_t _version = 1;
    mutable int _changedFrom = 0, _changedTo;
};

}  // namespace engine
