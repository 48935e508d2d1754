#pragma once
#include <memory>
#include <string>

#include "engine/render/Figure.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneObject.h"

namespace game {

// A lamp of the road, on the figure that shows it dark. It is lit once.
class RoadLamp : public engine::Component {
public:
    std::string Lit;           // the figure's look from then on
    glm::vec3 Flame{0, 1, 0};  // metres, in its own space

    glm::vec3 FlamePosition() const { return Owner().LocalToWorld() * glm::vec4(Flame, 1); }
    void Light() {
        if (auto* figure = Owner().GetComponent<engine::Figure>()) figure->SetLook(_look);
    }

protected:
    // Nothing is read in the moment when all lamps go on.
    void OnCreated() override {
        _look = engine::Resources::Current().Load<engine::Look>(Lit);
        if (!_look) _look = engine::Look::Missing();
    }

private:
    std::shared_ptr<const engine::Look> _look;
};
COMPONENT(RoadLamp, Lit, Flame)

}  // namespace game
