#pragma once
#include <filesystem>
#include <future>
#include <memory>
#include <string>
#include <vector>

#include "engine/ui/Atlas.h"

namespace engine {

class PictureLoader;

// What was unpacked of a file, ready to be drawn.
struct UnpackedPicture {
    Image small;                     // for a page of the atlas
    std::shared_ptr<Texture> large;  // too large for one
};

// A sprite's picture in one size.
struct SpriteCopy {
    AtlasPlace place;                              // without a page: not there yet
    std::shared_ptr<Texture> large;                // the page of a large one, which nobody else uses
    std::shared_future<UnpackedPicture> unpacked;  // until it has its place
    int lastShown = 0;                             // frame
};

// A picture of the user interface. Lengths are canvas units.
struct Sprite {
    std::string name;
    glm::vec2 size{0};
    // Widths of the frame that keeps its size when the sprite is stretched: left, top, right, bottom.
    glm::vec4 border{0};
    // Room that the picture takes beyond the widget's rectangle, such as a shadow; in the same order.
    glm::vec4 overhang{0};

    float pixelsPerUnit = 1;     // of the file
    std::filesystem::path file;  // read when it is first drawn; empty for the stand-in
    PictureLoader* loader = nullptr;
    // The full picture first, then copies of half the size of the one before.
    mutable std::vector<SpriteCopy> copies;

    // The smallest copy that still has a pixel for each pixel on the screen. While it isn't there, another
    // that is, or an empty place.
    const AtlasPlace& Place(float screenPixelsPerUnit) const;
    // It will be shown soon.
    void Prepare(float screenPixelsPerUnit) const;

private:
    std::size_t CopyFor(float screenPixelsPerUnit) const;
};

using SpriteRef = std::shared_ptr<const Sprite>;

}  // namespace engine
