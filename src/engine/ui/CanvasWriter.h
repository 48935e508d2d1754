#pragma once
#include <array>
#include <span>

#include "engine/core/Colour.h"
#include "engine/render/CanvasBatch.h"
#include "engine/ui/Atlas.h"
#include "engine/ui/CanvasStyle.h"

namespace engine {

struct Sprite;

// Turns what widgets draw in their own space into the triangles of a canvas batch. Cuts off what lies
// outside of the clip rectangle itself, so that clipping costs no draw calls.
class CanvasWriter {
public:
    struct Corner {
        glm::vec2 position, uv;
        std::uint32_t colour = 0xffffffff;  // as PackColour makes it
    };

    // `pixelsPerUnit` and `size` (pixels) tell how canvas units, with the origin in the middle and y up,
    // become pixels of the window.
    CanvasWriter(CanvasBatch& batch, Atlas& atlas, float pixelsPerUnit, glm::vec2 size);

    // The object whose widgets draw next.
    void Enter(const glm::mat4& localToCanvas, const CanvasStyle& style);

    // Pixels that one unit of the current object covers when it has stopped growing.
    float PixelsPerUnit() const { return _pixelsPerLocalUnit; }
    // Whether any of this rectangle lies on the screen and within the clip rectangle, or at most so many
    // canvas units away.
    bool Shows(const Rect& rect, float away = 0) const;

    // A convex polygon of 3 to 8 corners.
    void Polygon(const std::shared_ptr<Texture>& texture, std::span<const Corner> corners,
                 CanvasInk ink = CanvasInk::Picture, std::uint8_t softness = 0);
    // The colours are those of the lower and the upper edge.
    void Quad(const AtlasPlace& place, const Rect& rect, std::uint32_t lower, std::uint32_t upper,
              CanvasInk ink = CanvasInk::Picture, std::uint8_t softness = 0);
    void Fill(const Rect& rect, std::uint32_t lower, std::uint32_t upper);

private:
    void Write(const std::shared_ptr<Texture>& texture, std::span<const Corner> corners, CanvasInk ink,
               std::uint8_t softness);
    std::uint8_t UseTexture(const std::shared_ptr<Texture>& texture);
    std::uint32_t Faded(std::uint32_t colour) const;
    bool CoversScreen(const Rect& rect) const;

    CanvasBatch& _batch;
    Atlas& _atlas;
    float _pixelsPerUnit;
    glm::vec2 _centre;
    glm::vec2 _x{1, 0}, _y{0, 1}, _origin{0};  // of the current object, on the canvas
    Rect _clip;
    float _alpha = 1, _pixelsPerLocalUnit = 1;
    std::uint8_t _greyscale = 0, _brightness = 255;
};

}  // namespace engine
