/*
 * Plays one start of the game until the menu is at rest, or kills the process when a planned death
 * falls due. Play steps the session frame by frame; ComeNearer counts the frames there and the
 * disk calls from _disk's callback, while OnReplaced keeps _counted in step with the diary. That
 * flag turns Play from fighting the run to taking its rewards and leaving.
 */
#include "Life.h"

#include <signal.h>
#include <unistd.h>

#include "Session.h"
#include "State.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "engine/ui/Inspection.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainScreenCtx.h"

Life::Life(Session& session, Diary& diary, Deaths deaths)
    : _session(session), _diary(diary), _deaths(std::move(deaths)), _counted(diary.Read().runCounted) {}

void Life::ComeNearer(Death::Of what) {
    const Phase phase = _counted                             ? Phase::Counted
                        : _witness && _witness->SeesTheEnd() ? Phase::End
                                                             : Phase::Run;
    for (Death& death : _deaths) {
        // A death counts down only on events of its own phase and kind, so after = 2 lets two pass
        // and kills at the third. SIGKILL can't be caught, so no destructor runs and no buffer is
        // flushed.
        if (death.phase == phase && death.of == what && death.after-- == 0) ::kill(::getpid(), SIGKILL);
    }
}

void Life::OnReplaced(const std::filesystem::path& file) {
    if (file.filename() == "save.json") _diary.Note(Diary::RunSaved);
    if (file.filename() != "snapshot.json") return;
    _diary.Note(Diary::ProfileSaved);
    // Read only after the note above, which can change what the diary says of the run.
    _counted = _diary.Read().runCounted;
}

// This is no test of skill: nobody has to win a long fight.
void Life::Help(game::JourneyCtx& run, bool weak) {
    constexpr int LongFight = 60 * 6;  // frames
    if (std::exchange(_room, run.CurrentLevelIndex()) != _room) _framesInRoom = 0;
    if (++_framesInRoom % LongFight == 0) run.KillEnemies.Raise();
    if (weak && run.CurrentLevelIndex() > 3 && !run.PlayerHp()->Dead()) run.PlayerHp()->SetHp(1);
}

void Life::Play(const game::JourneyStart& start, bool weak) {
    constexpr int Patience = 60 * 60 * 20;  // frames
    _session.SetGod(!weak);
    for (int frame = 0; frame < Patience; ++frame) {
        _session.Step();
        const auto game = _session.Context();
        if (game && !_witness) _witness.emplace(game, _diary);
        // Has to look before ComeNearer, which asks the witness for the phase of this frame.
        if (_witness) _witness->Look();
        ComeNearer(Death::Frame);
        if (!game) continue;
        if (const auto run = game->Journey()) {
            _session.SetBot(!_counted);
            if (!_counted) {
                Help(*run, weak);
                continue;
            }
        }
        if (frame % 10 == 0) AnswerWindow(_session.Game());
        const auto menu = game->Menu();
        if (game->Journey() || !menu || !menu->Screen() || !menu->Screen()->Loaded().Get()) continue;
        if (_counted) return;
        if (!menu->Screen()->Windows().IsOpen("views/home/continue-journey")) {
            game->Machine().Dispatch(game::GameNodeFactory::StartJourney(start));
        }
    }
    throw engine::GameError("the run never ends: " + DescribeState(_session.Game()));
}

void AnswerWindow(game::Program& program) {
    for (const auto* button : {"ButtonStart", "Take", "ButtonLater", "ButtonConfirm", "ButtonTakeReward",
                               "ButtonClose", "Done", "Close"}) {
        try {
            // A name that isn't shown throws; catching it inside the loop lets the next one be
            // tried, and the first tap that succeeds ends the search.
            if (Bot::Tap(program, engine::FindShown(button))) return;
        } catch (const engine::GameError&) {  // not here
        }
    }
}
