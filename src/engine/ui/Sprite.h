#pragma once
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "engine/ui/Atlas.h"

namespace engine {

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
    Atlas* atlas = nullptr;
    // The full picture first, then copies of half the size of the one before. Without a page: not drawn yet.
    mutable std::vector<AtlasPlace> places;

    // The smallest copy that still has a pixel for each pixel on the screen. While it has to wait for others,
    // one that is there, or an empty place.
    const AtlasPlace& Place(float screenPixelsPerUnit) const;
};

using SpriteRef = std::shared_ptr<const Sprite>;

}  // namespace engine
