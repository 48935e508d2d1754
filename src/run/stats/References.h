#pragma once
#include <glm/glm.hpp>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/ui/RectTransform.h"

// Places that one part of a level writes and others read.
namespace game {

struct PivotRefComp {
    engine::Handle<engine::SceneObject> Val;  // null: nobody
};

// The point of the screen that stays above somebody: for health bars and numbers.
struct RectTransformRefComp {
    engine::Handle<engine::RectTransform> Value;
};

// A direction on the ground: x and z of the world. Any length; zero stands still.
struct DirectionComp {
    glm::vec2 Val{0};
};

// The press that steers the hero, and the middle of its stick. It outlives a room: the thumb may still lie
// there when the next one opens.
struct HeldStick {
    int Press = -1;
    glm::vec2 Centre{0};  // in the space of the stick's view
};

// Where the hero's turning shields are now.
struct ShieldParams {
    glm::vec3 Position{0};
    float Radius = 0;
};
struct PlayerShieldsGuardComp {
    std::vector<ShieldParams> Shields;
};

}  // namespace game
