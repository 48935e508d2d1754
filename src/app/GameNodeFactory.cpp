/*
 * Defines the states of the running game and what is built on entering them. Init leads to Load,
 * which waits for the profile and then dispatches OpenMainMenu; from there the game moves between
 * the menu and runs, and both can be entered anew from themselves. A state's contents live in the
 * scope that its function returns. The menu's scope is filled later, when the scene is there,
 * while a run's is filled at once.
 */
#include "app/GameNodeFactory.h"

#include "app/GameCtx.h"
#include "meta/IMetaContext.h"
#include "meta/common/MetaCommonController.h"

namespace game {

using framework::Make;
using framework::NodeScope;
using State = GameNodeFactory::StateId;

GameNodeFactory::GameNodeFactory(GameCtx& game)
    : AFsmNodeFactory(game,
                      [this] {
                          // The base class is initialized before _game, so these functions may
                          // capture `this` here but mustn't run until the constructor is done.
                          const auto load = [this](Machine& fsm) {
                              _game.Load(OpenMainMenu::DefaultDispatcher(fsm));
                          };
                          const auto menu = [this](Machine& fsm) { return MainMenuScope(fsm); };
                          const auto journey = [this](Machine& fsm, const StartJourney& event) {
                              return JourneyScope(fsm, event);
                          };
                          return framework::FsmBuilder(State::Init)
                              .On<GameNodeFactory::Load>(State::Init, State::Load, load)
                              .On<OpenMainMenu>(State::Load, State::MainMenu, menu)
                              .On<OpenMainMenu>(State::MainMenu, State::MainMenu, menu)
                              .On<StartJourney>(State::MainMenu, State::Journey, journey)
                              .On<OpenMainMenu>(State::Journey, State::MainMenu, menu)
                              .On<StartJourney>(State::Journey, State::Journey, journey)
                              .ToFsm();
                      }()),
      _game(game) {}

GameNodeFactory::Scope GameNodeFactory::MainMenuScope(Machine& fsm) {
    // Returned empty; the menu joins it once its scene has loaded. If the scope was disposed of by
    // then, makeMenu isn't called and no menu is made.
    const auto scope = Make<NodeScope>();
    _game.LoadMainMenu(
        [open = framework::Ref<NodeScope>(scope)](const GameCtx::MakeMenu& makeMenu) {
            // The player may have gone elsewhere while the scene was loading.
            if (open && !open->IsDisposed()) open->AddCtxNode(makeMenu());
        },
        framework::Bound(&fsm, [&fsm](JourneyStart start) { fsm.Dispatch(StartJourney(std::move(start))); }),
        OpenMainMenu::DefaultDispatcher(fsm));
    return scope;
}

GameNodeFactory::Scope GameNodeFactory::JourneyScope(Machine& fsm, const StartJourney& event) {
    // The next run keeps what this one was started with, whatever difficulty is asked for.
    const auto startNext = [&fsm, next = event.Start](const std::string& raid,
                                                      configuration::GameDifficulty) mutable {
        // After raid A resumed at level 3, asking for B starts B at level 0 without a saved state;
        // the other fields of the start stay.
        next.Raid = raid;
        next.LevelIdx = 0;
        next.SavedState.reset();
        fsm.Dispatch(StartJourney(next));
    };
    const auto openMenu = OpenMainMenu::DefaultDispatcher(fsm);
    try {
        return Make<NodeScope>()->AddCtxNode(
            _game.CreateJourneyCtx(event.Start, openMenu, framework::Bound(&fsm, startNext)));
    } catch (const std::exception& error) {
        // A run resumed from a saved state gets no energy back, only one begun anew.
        if (!event.Start.SavedState) _game.MetaContext().Common().ReturnEnergy(event.Start.Raid);
        _game.OfferAgain(std::string("The run can't be started: ") + error.what(), openMenu);
        // The machine still gets a scope for this state, an empty one, while the dialog waits to
        // lead back to the menu.
        return Make<NodeScope>();
    }
}

}  // namespace game
