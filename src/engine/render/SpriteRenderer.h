#pragma once
#include <memory>
#include <string_view>

#include "engine/render/Visual.h"

namespace engine {

struct Sprite;

// A picture of the user interface in the world, around its object's place, seen from its back side's
// forward direction.
class SpriteRenderer : public Visual {
public:
    static constexpr float UnitsPerMetre = 100;

    glm::vec2 Size{0};  // metres; 0: the sprite's own. Its frame keeps its width.
    glm::vec4 Colour{1};
    bool FacesCamera = false;

    // An unknown name shows the stand-in of the sprites; "" shows nothing.
    void SetSprite(std::string_view name);
    void SetSprite(std::shared_ptr<const Sprite> sprite) { _sprite = std::move(sprite); }

protected:
    Sphere Bounds() const override;
    void Draw(SceneBatch& batch) const override;

private:
    glm::vec2 ShownSize() const;

    std::shared_ptr<const Sprite> _sprite;
};

}  // namespace engine
