/*
 * Helpers that bring the game to a wanted point by stepping the session one frame at a time until
 * a condition holds. GameOf and StartRun both rest on WaitFor, so their caller goes on only when
 * the game is there, or gets a GameError.
 */
#include "Runs.h"

#include "Session.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainScreenCtx.h"

using State = game::GameNodeFactory::StateId;

void WaitFor(Session& session, const std::string& what, const engine::Callback<bool()>& holds) {
    constexpr int Patience = 60 * 60;
    for (int frame = 0; frame < Patience; ++frame) {
        // Asked before the step, so what already holds costs no frame.
        if (holds()) return;
        session.Step();
    }
    throw engine::GameError("waited in vain for " + what);
}

framework::Ref<game::GameCtx> GameOf(Session& session) {
    WaitFor(session, "the game", [&] {
        const auto game = session.Context();
        // Compared by order: the states that follow MainMenu in the enum count as well.
        return game && static_cast<State>(game->Machine().FsmState()) >= State::MainMenu;
    });
    return session.Context();
}

bool IsMenuAtRest(game::GameCtx& game) {
    const auto menu = game.Journey() ? nullptr : game.Menu();
    const auto screen = menu ? menu->Screen() : nullptr;
    return screen && screen->Loaded().Get() && screen->Windows().AreClosed().Get() &&
           !screen->CheckInputBlocked();
}

void StartRun(Session& session, const game::JourneyStart& start) {
    const auto game = GameOf(session);
    const auto before = game->Journey();
    game->Machine().Dispatch(game::GameNodeFactory::StartJourney(start));
    WaitFor(session, "the room", [&] {
        // A run that was already on when this was called doesn't count, even in the same raid.
        const auto run = game->Journey();
        // A new player's first steps may still be on their way.
        return run && run != before && run->CurrentChapterConfig().Name == start.Raid && run->Level();
    });
}
