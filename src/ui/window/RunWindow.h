/*
 * Gives a window over a room short ways to the data of its run, and holds the room's pause for it.
 * Each accessor goes through the one before it, from the level to the journey, the game, the
 * profile and the rules, so this class stores nothing of its own.
 */
#pragma once
// All that a window of a run is written with.
#include "configuration/GameConfiguration.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"
#include "framework/ui/LocalizedText.h"
#include "framework/ui/ReactiveCollectionLayoutUIView.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelCtx.h"
#include "run/level/ILevelHud.h"
#include "services/IGameCtx.h"
#include "ui/window/AWindow.h"
#include "ui/window/NamedWindow.h"
#include "ui/window/ShortNames.h"

namespace game {

// Base of the windows over a room; see AWindow. The room stands still until it has gone.
template <class TView, class TResult = framework::Unit, class TLevel = ILevelCtx>
class RunWindow : public AWindow<TView, TResult, TLevel> {
protected:
    RunWindow(TLevel& level, std::string layout)
        : AWindow<TView, TResult, TLevel>(level, std::move(layout)) {}

    TLevel& Level() const { return this->Context(); }
    IJourneyCtx& Journey() const { return Level().JourneyCtx(); }
    IGameCtx& Game() const { return Journey().GameCtx(); }
    IMetaContext& Meta() const { return Game().MetaContext(); }
    const IMetaState& Profile() const { return Meta().State(); }
    const configuration::LogicalConfiguration& Rules() const { return Game().GameConfig().Logic(); }

private:
    // Final, so that no derived window can leave out the pause. It is taken before the base makes
    // the node, so the room is already held while the view is being built.
    std::shared_ptr<framework::Node> CreateCtxNode() final {
        this->Add(Level().Hud().HoldPause());
        return AWindow<TView, TResult, TLevel>::CreateCtxNode();
    }
};

}  // namespace game
