#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"

namespace game {

// A saw that a scene brings along. Those of the layouts are made from its saw paths.
class SawView : public engine::Component {
public:
    engine::Handle<engine::SceneObject> Saw, To;  // the blade, and the far end of its way
};
COMPONENT(SawView, Saw, To)

}  // namespace game
