#pragma once
#include <glm/glm.hpp>

namespace engine {

// How the fading band behind something that moves looks.
struct TrailStyle {
    float Time = 0.35f;   // seconds until a point of the band has gone
    float Width = 0.25f;  // metres, at the head; 0 at the other end
    glm::vec4 Colour{1};  // at the head
    glm::vec4 EndColour{1, 1, 1, 0};
    bool Additive = true;
};

}  // namespace engine
