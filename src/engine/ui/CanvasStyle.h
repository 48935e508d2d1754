#pragma once
#include "engine/ui/Rect.h"

namespace engine {

// What an object of a canvas hands down to everything below it.
struct CanvasStyle {
    float alpha = 1;
    float greyscale = 0;                           // 0 full colour … 1 grey
    float brightness = 1;                          // 0 black … 1 unchanged
    bool touchable = true;                         // false: fingers reach what lies behind
    Rect clip{glm::vec2(-1e9f), glm::vec2(1e9f)};  // canvas units
    float growth = 1;     // how much larger it is going to be: pictures are unpacked for the size at rest
    glm::mat3 motion{1};  // of drawing only, in canvas units: a press that moves no touch area

    void ScaleAround(glm::vec2 centre, float scale) {
        const glm::vec2 shift = centre * (1 - scale);
        motion = motion * glm::mat3(scale, 0, 0, 0, scale, 0, shift.x, shift.y, 1);
    }
};

}  // namespace engine
