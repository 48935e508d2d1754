#include "RunningGame.h"

#include "app/GameCtx.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "engine/audio/SilentAudioDevice.h"
#include "engine/core/GameError.h"
#include "engine/storage/AppFolder.h"
#include "engine/ui/UiSystem.h"
#include "meta/IMetaContext.h"
#include "meta/tutorial/TutorialController.h"
#include "ui/menu/MainMenuCtx.h"

namespace game {

RunningGame::RunningGame(engine::IRenderer* renderer) {
    engine::AppFolder::Choose(_folder.Path());
    Open(renderer ? *renderer : _nothing);
    Game().MetaContext().Tutorial().Reach(TutorialStep::CoreTutorialCompleted);
    if (Game().Journey()) Game().Machine().Dispatch(GameNodeFactory::OpenMainMenu());
    WaitForMenu();
}

void RunningGame::Open(engine::IRenderer& renderer) {
    _program.emplace(renderer, std::make_unique<engine::SilentAudioDevice>());
    _program->Platform.Random = std::make_unique<engine::Random>(1);
    _program->Start();
    if (&renderer != &_nothing) engine::UiSystem::Get().PrepareFirstPicture();  // as the program does
    _program->Platform.Desktop.SetPresenter(nullptr);
    const auto game = [this] { return _program->GetRoot().Context()->Game(); };
    WaitFor([&] { return game() && (game()->Journey() || game()->Menu()); });
}

void RunningGame::WaitForMenu() {
    WaitFor([this] { return Game().Menu() && Game().Menu()->Screen(); });
    Step(120);
}

void RunningGame::Reopen(engine::IRenderer& renderer) {
    _program.reset();
    engine::UiSystem::Get().Open("build/art");
    Open(renderer);
    WaitForMenu();
}

RunningGame::~RunningGame() {
    _program.reset();
    engine::AppFolder::Choose({});
}

void RunningGame::Step(int frames) {
    while (frames-- > 0) _program->Step(1 / 60.0f);
}

void RunningGame::StartRun(const JourneyStart& start) {
    Game().Machine().Dispatch(GameNodeFactory::StartJourney(start));
    WaitFor([this] { return Game().Journey() && Run().Level(); });
}

GameCtx& RunningGame::Game() const { return *_program->GetRoot().Context()->Game(); }
JourneyCtx& RunningGame::Run() const { return *Game().Journey(); }

void RunningGame::WaitFor(const engine::Callback<bool()>& holds) {
    for (int frame = 0; !holds(); ++frame) {
        if (frame == 6000) throw engine::GameError("The game doesn't get there");
        Step();
    }
}

}  // namespace game
