#pragma once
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

    // The picture in one size. It goes to the atlas when it is first drawn.
    struct Copy {
        Image image;
        AtlasPlace place;
    };
    mutable std::vector<Copy> copies;  // the full picture first, then each of half the size of the one before
    float pixelsPerUnit = 1;           // of the first copy
    Atlas* atlas = nullptr;

    // The smallest copy that still has a pixel for each pixel on the screen.
    const AtlasPlace& Place(float screenPixelsPerUnit) const;
};

using SpriteRef = std::shared_ptr<const Sprite>;

}  // namespace engine
