#pragma once
#include "framework/nodes/ASimpleNodeCtx.h"
#include "run/JourneyStart.h"
#include "services/IRootCtx.h"
#include "ui/menu/MainMenuSceneView.h"
#include "ui/screen/IMainMenuCtx.h"

namespace game {

class MainScreenCtx;

// The main menu, on its loaded scene. A new player never sees it: the tutorial takes its place before it has
// been shown.
class MainMenuCtx final : public framework::ASimpleNodeCtx, public virtual IMainMenuCtx {
public:
    // `viewDisposable` unloads the scene. `reload` builds the menu anew.
    MainMenuCtx(IGameCtx& game, engine::Handle<game::MainMenuSceneView> view,
                std::shared_ptr<framework::IDisposable> viewDisposable,
                framework::Callback<void(JourneyStart)> startJourney, framework::Action reload);

    IGameCtx& GameCtx() const override { return _game; }
    game::MainMenuSceneView& MainMenuSceneView() const override { return *_view; }
    void StartJourney(JourneyStart start) override;
    void Reload() override {
        if (_reload) _reload();
    }
    std::shared_ptr<framework::Node> CreateCtxNode() override;

    // For scripts and tests; null until the end of the first frame.
    const framework::Ref<MainScreenCtx>& Screen() const { return _screen; }

private:
    bool StartTutorial();

    IGameCtx& _game;
    engine::Handle<game::MainMenuSceneView> _view;
    framework::Callback<void(JourneyStart)> _startJourney;
    framework::Action _reload;
    framework::Ref<MainScreenCtx> _screen;
};

}  // namespace game
