#pragma once
#include "framework/nodes/ASimpleNodeCtx.h"
#include "framework/nodes/NodeFactories.h"
#include "run/JourneyStart.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"
#include "services/IRootCtx.h"
#include "services/PushNotificationService.h"
#include "ui/shell/MainMenuSceneView.h"

namespace game {

// Stands in for the main menu: the scene is empty.
class MainMenuCtx final : public framework::ASimpleNodeCtx {
public:
    // `viewDisposable` unloads the scene. `reload` builds the menu anew.
    MainMenuCtx(IGameCtx& game, engine::Handle<MainMenuSceneView>,
                std::shared_ptr<framework::IDisposable> viewDisposable,
                framework::Callback<void(JourneyStart)>, framework::Action)
        : ASimpleNodeCtx(game) {
        Add(std::move(viewDisposable));
        game.RootCtx().PushNotificationService().SetApplicationStarted();
        game.RootCtx().HideSplash();
        game.RootCtx().HideLoader();
        game.Audio().PlayMenuMusic();
    }

    std::shared_ptr<framework::INode> CreateCtxNode() override { return NodeFactories().CreateNode(nullptr); }
};

}  // namespace game
