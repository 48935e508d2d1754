#pragma once
#include <array>
#include <glm/glm.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/render/Material.h"
#include "engine/render/ParticleShapes.h"
#include "engine/tween/Curve.h"

namespace engine {

class Mesh;
class Resources;

// One source of particles. Pairs are the lowest and highest value; each particle gets one in between.
struct Emitter {
    ParticleShape Shape = ParticleShape::Glow;
    std::string Look;  // draws small solid things of this look instead of pictures
    Blending Blend = Blending::Additive;

    float Start = 0;         // seconds after the effect began
    float Duration = 0;      // seconds; 0: as long as the effect
    std::int32_t Burst = 0;  // particles at once at the start
    float Rate = 0;          // particles per second

    glm::vec2 Life{0.5f, 0.8f};  // seconds
    glm::vec2 Speed{1, 2};       // metres per second
    glm::vec2 Size{0.2f, 0.3f};  // metres
    glm::vec3 Direction{0, 1, 0};
    float Spread = 30;  // degrees away from the direction; 180: everywhere
    float Radius = 0;   // of the ball in which they begin, metres
    float Height = 1;   // of that ball compared to its width; 0: a disc
    bool Rim = false;   // they begin on the rim of the disc only

    float Gravity = 0;        // metres per second², downwards
    float Drag = 0;           // share of the speed that is lost in a second, roughly
    glm::vec2 Angle{0, 360};  // degrees
    glm::vec2 Spin{0, 0};     // degrees per second
    float Stretch = 0;        // longer by this share of the way flown in a second
    bool Flat = false;        // lies on the ground instead of facing the camera
    bool Follow = false;      // moves with the effect

    std::vector<glm::vec4> Colours{glm::vec4(1)};  // over its life
    Curve Growth{{{0, 1}, {1, 1}}};                // size over its life; both from 0 to 1

    std::shared_ptr<const Mesh> Solid;  // of Look

    // Colour and size over a particle's life, worked out once for all of them.
    struct Moment {
        std::uint32_t Colour;  // as PackColour makes it
        float Growth;
    };
    static constexpr int Moments = 64;
    std::array<Moment, Moments + 1> Course{};
    const Moment& At(float part) const { return Course[std::size_t(part * Moments)]; }
    // To be called when Colours and Growth are set.
    void Derive();
};

// What an effect looks like, read from a file in `content/effects/`; shared by all that show it.
struct Effect {
    float Duration = 1;  // seconds in which particles are emitted
    bool Loop = false;
    std::vector<Emitter> Emitters;

    // `path` is "effects/…" without the ending. Throws GameError with the place of the fault.
    static std::shared_ptr<const Effect> Load(Resources& resources, const std::string& path);
    // Shown where an effect is missing or broken.
    static std::shared_ptr<const Effect> Missing();
};

}  // namespace engine
