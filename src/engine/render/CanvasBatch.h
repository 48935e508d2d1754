#pragma once
#include <array>
#include <cstdint>
#include <glm/glm.hpp>
#include <memory>
#include <vector>

namespace engine {

class Texture;

// How a canvas vertex turns its texture into colour.
enum class CanvasInk : std::uint8_t {
    Picture,        // texture × colour
    DistanceField,  // the texture's alpha is a signed distance to the glyph's edge; sharp at every size
};

struct CanvasVertex {
    glm::vec2 position;  // pixels of the canvas, origin top left, y down
    glm::vec2 uv;
    std::uint32_t colour = 0xffffffff;  // RGBA bytes in memory order, straight alpha
    std::uint8_t greyscale = 0;         // 0 full colour … 255 grey
    std::uint8_t brightness = 255;      // 255 unchanged
    CanvasInk ink = CanvasInk::Picture;
    // DistanceField: how far the glyph is grown, for outlines; 255 fills its field.
    std::uint8_t softness = 0;
    std::uint8_t texture = 0;  // which of the command's textures
};

// A run of triangles that share a few textures and a clip rectangle.
struct CanvasCommand {
    static constexpr std::size_t MostTextures = 4;

    std::array<std::shared_ptr<Texture>, MostTextures> textures;  // null: plain colour
    std::uint32_t firstIndex = 0, indexCount = 0;
    glm::ivec4 clip{0, 0, -1, -1};  // x, y, width, height in canvas pixels; negative width: none
};

// The whole canvas of a frame. Kept and refilled, so that a running game allocates nothing.
struct CanvasBatch {
    std::vector<CanvasVertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<CanvasCommand> commands;

    void Clear() {
        vertices.clear();
        indices.clear();
        commands.clear();
    }
};

}  // namespace engine
