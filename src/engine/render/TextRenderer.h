#pragma once
#include <string>

#include "engine/render/Visual.h"

namespace engine {

// A line of text in the world, around its object's place: the name of a dropped thing, the number of a gate.
// Canvases have labels.
class TextRenderer : public Visual {
public:
    std::string Text;
    std::string Font = "title";
    float Size = 0.5f;     // metres an em is high; capitals are 0.7 of it
    float Outline = 0.1f;  // ems
    glm::vec4 Colour{1};
    glm::vec4 OutlineColour{0.1f, 0.08f, 0.22f, 1};
    bool FacesCamera = true;  // else it reads like a sprite

    float Width() const;  // of the line, metres

protected:
    Sphere Bounds() const override;
    void Draw(SceneBatch& batch) const override;
};

}  // namespace engine
