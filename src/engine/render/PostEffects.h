#pragma once
#include "engine/core/Describe.h"
#include "engine/core/Vectors.h"

namespace engine {

// The full-screen water effect: how the picture sways, and how the light plays on the waves.
struct WaterRipple {
    float animationSpeed = 1, warpSpeed = 0.2f, flowSpeedU = 0.3f, flowSpeedV = 0.3f;
    float bump = 0.5f, waveSize = 1.8f, specular = 3;
};
DESCRIBE(WaterRipple, animationSpeed, warpSpeed, flowSpeedU, flowSpeedV, bump, waveSize, specular)

// What happens to the finished picture of a camera.
struct PostEffects {
    int quality = 1;  // 0: no smoothing of edges, no glow; for weak devices
    float bloom = 0;  // how much shining things light up their surroundings
    float saturation = 1, contrast = 1;
    glm::vec4 vignette{0};  // colour at the picture's edge; alpha is its strength
    bool water = false;
    WaterRipple ripple;
};
DESCRIBE(PostEffects, quality, bloom, saturation, contrast, vignette, water, ripple)

}  // namespace engine
