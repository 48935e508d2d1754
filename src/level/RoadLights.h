#pragma once
#include <vector>

#include "framework/lifetime/ADisposable.h"
#include "level/triggers/RoadLamp.h"

namespace game {

class ILevelCtx;

// What a won room is for: the lamps along its walls and on the road ahead go on, one pair after the other.
class RoadLights final : public framework::ADisposable {
public:
    RoadLights(ILevelCtx& level, const engine::SceneObject& room);

    // From the hero's end to the horizon, with rising notes.
    void LightUp();
    // Nobody had pinched them out here.
    void LightAtOnce();

private:
    using Pair = std::vector<engine::Handle<RoadLamp>>;
    void Light(const Pair& lamps);

    ILevelCtx& _level;
    std::vector<Pair> _pairs;  // the nearest first
};

}  // namespace game
