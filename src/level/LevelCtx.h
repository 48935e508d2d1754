#pragma once
#include "framework/nodes/ASimpleNodeCtx.h"
#include "framework/nodes/NodeFactories.h"
#include "level/LevelStart.h"
#include "run/IJourneyCtx.h"

namespace game {

// One room of a run. The journey makes it when the scene is there and drops it when the hero has left.
class LevelCtx final : public framework::ASimpleNodeCtx {
public:
    LevelCtx(IJourneyCtx& journey, LevelStart start) : ASimpleNodeCtx(journey) {
        Add(std::move(start.ViewDisposable));
    }

    std::shared_ptr<framework::INode> CreateCtxNode() override { return NodeFactories().CreateNode(nullptr); }
};

}  // namespace game
