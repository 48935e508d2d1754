#include "enemies/figure/FigurePart.h"

namespace game {

// Stays still while he turns, such as a flag in the wind.
class FixedAnglePart final : public FigurePart {
public:
    float Angle = 0;  // in the world, about the upright axis; degrees

private:
    void Move(engine::SceneObject& part, float) override {
        part.SetRotation(glm::angleAxis(glm::radians(Angle), glm::vec3(0, 1, 0)));
    }
};
COMPONENT(FixedAnglePart, Part, Angle)

}  // namespace game
