#pragma once
#include "framework/nodes/ASimpleNodeCtx.h"
#include "framework/nodes/NodeFactories.h"
#include "run/JourneyStart.h"
#include "services/IGameCtx.h"

namespace game {

// Stands in for a run: it ends by itself after a moment.
class JourneyCtx final : public framework::ASimpleNodeCtx {
public:
    using StartJourney = framework::Callback<void(const std::string& raid, configuration::GameDifficulty)>;

    JourneyCtx(IGameCtx& game, JourneyStart, framework::Action openMainMenu, StartJourney)
        : ASimpleNodeCtx(game) {
        Add(game.StartWaitAct(std::move(openMainMenu), 1));
    }

    std::shared_ptr<framework::INode> CreateCtxNode() override { return NodeFactories().CreateNode(nullptr); }
};

}  // namespace game
