#include "ui/menu/MainMenuCtx.h"

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/services/Platform.h"
#include "framework/nodes/CtxNodeScope.h"
#include "framework/nodes/NodeFactories.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/progress/TutorialState.h"
#include "services/AudioSystem.h"
#include "services/PushNotificationService.h"
#include "ui/menu/MainScreenCtx.h"
#include "ui/menu/MenuRest.h"

namespace game {

MainMenuCtx::MainMenuCtx(IGameCtx& game, engine::Handle<game::MainMenuSceneView> view,
                         std::shared_ptr<framework::IDisposable> viewDisposable,
                         framework::Callback<void(JourneyStart)> startJourney, framework::Action reload)
    : ASimpleNodeCtx(game),
      _game(game),
      _view(view),
      _startJourney(std::move(startJourney)),
      _reload(std::move(reload)) {
    Add(std::move(viewDisposable));
    view->CharacterRenderer->Initialize(game);
    IRootCtx& root = game.RootCtx();
    root.PushNotificationService().SetApplicationStarted();
    if (StartTutorial()) return;  // splash and loader stay until the run is there
    root.HideSplash();
    root.HideLoader();
    game.Audio().PlayMenuMusic();
    Add(framework::Make<MenuRest>(root));
}

bool MainMenuCtx::StartTutorial() {
    if (_game.MetaContext().State().Tutorial().Reached(TutorialStep::CoreTutorialCompleted).Get())
        return false;
    const auto& rules = _game.GameConfig().Logic();
    const auto* raid = configuration::FindRaid(rules, rules.Constants.TutorialRaid);
    if (!raid) return false;
    JourneyStart start;
    start.Raid = raid->Name;
    StartJourney(std::move(start));
    return true;
}

void MainMenuCtx::StartJourney(JourneyStart start) {
    engine::KeyValueStore& memory = engine::Platform::Current().Memory;
    if (!start.Event.empty()) memory.SetText("RaidType", "Event");
    memory.SetText(configuration::Constants::Meta::WISH_REWARD_POPUP, start.Raid);
    if (_startJourney) _startJourney(std::move(start));
}

std::shared_ptr<framework::Node> MainMenuCtx::CreateCtxNode() {
    return NodeFactories().CreateNode([this] {
        const auto screen = framework::Make<MainScreenCtx>(*this);
        _screen = screen;
        return framework::Make<framework::CtxNodeScope>(screen);
    });
}

}  // namespace game
