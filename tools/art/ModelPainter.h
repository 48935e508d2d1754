#pragma once
#include <memory>
#include <string>

#include "engine/platform/OffscreenContext.h"
#include "engine/render/Image.h"
#include "engine/render/gles/GlesRenderer.h"
#include "engine/scene/Resources.h"

// A look that an icon shows, and from where.
struct Model {
    std::string look;     // "looks/weapons/hazel_bow"; empty: none
    glm::vec3 turn{0};    // degrees; at 0 a figure faces the viewer
    glm::vec2 centre{0};  // of the picture, in metres from the figure's feet, to the right and up
    float height = 0;     // metres that the picture shows; 0: all of the look, whatever the centre
};

// Takes pictures of looks on a transparent ground, in the light of the game.
class ModelPainter {
public:
    static constexpr int Size = 512;  // pixels

    explicit ModelPainter(const std::string& contentFolder);

    // Changes whenever the look does.
    std::string Fingerprint(const Model& model) const;
    engine::Image Paint(const Model& model);

private:
    engine::Image Draw();

    engine::Resources _resources;
    engine::OffscreenContext _context;
    engine::GlesRenderer _renderer;
};
