#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/scene/SceneObject.h"

namespace game {

// Holds a part of a figure still while he turns, such as a flag in the wind.
class FixedAnglePart final : public engine::Component {
public:
    engine::Handle<engine::SceneObject> Part;  // null: its own object
    float Angle = 0;                           // in the world, about the upright axis; degrees

protected:
    void OnEnabled() override;
    void OnDisabled() override { _afterAnimation = {}; }

private:
    engine::Connection _afterAnimation;
};

COMPONENT(FixedAnglePart, NOTE(Part, "optional"), Angle)

}  // namespace game
