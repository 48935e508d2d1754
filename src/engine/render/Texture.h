#pragma once
#include <memory>
#include <utility>
#include <vector>

#include "engine/render/Image.h"

namespace engine {

// A picture that the renderer can draw. Keeps its pixels, so that it can be made again after the
// graphics context was lost. Change the pixels through Update; the renderer uploads them when next used.
class Texture {
public:
    // Without `shrinks`, the renderer keeps no smaller copies for when it is drawn smaller.
    explicit Texture(Image image, bool shrinks = true);

    // A texture without pixels of its own: a camera draws into it, or Update fills it. Rows below those that
    // were written take no memory here.
    static std::shared_ptr<Texture> Target(int width, int height) {
        return std::make_shared<Texture>(Image{width, height, {}});
    }

    int Width() const { return _image.width; }
    int Height() const { return _image.height; }
    // Colours multiplied by alpha, as they are drawn. Maybe only the upper rows of it.
    const Image& Pixels() const { return _image; }
    int RowCount() const;

    // Writes a rectangle of pixels; it must lie inside.
    void Update(int x, int y, const Image& part);

    // A texture that changes, such as a page of glyphs, doesn't either.
    bool Shrinks() const { return _shrinks && _version == 1 && RowCount() == _image.height; }
    // Counts the changes, for the renderer's cache.
    std::uint32_t Version() const { return _version; }

    // The rectangles changed since the last call. Only for the renderer.
    struct Part {
        int x, y, width, height;
    };
    std::vector<Part> TakeChanges() const { return std::exchange(_changes, {}); }

private:
    Image _image;
    bool _shrinks;
    std::uint32_t _version = 1;
    mutable std::vector<Part> _changes;
};

}  // namespace engine
