#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <optional>
#include <thread>

#include "Arguments.h"
#include "Command.h"
#include "MortalDisk.h"
#include "Runs.h"
#include "Session.h"
#include "State.h"
#include "Witness.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "app/menu/MainMenuCtx.h"
#include "app/menu/MainScreenCtx.h"
#include "engine/ui/Inspection.h"
#include "meta/IMetaContext.h"
#include "meta/debug/IMetaCheatsController.h"
#include "meta/tutorial/ITutorialController.h"

namespace {

// Takes the run's rewards, answers the windows of the menu and goes on with a run. Fingers only.
void AnswerWindow(game::Program& program) {
    for (const auto* button :
         {"ButtonStart", "Take", "ButtonLater", "ButtonConfirm", "ButtonTakeReward", "ButtonClose"}) {
        try {
            if (Bot::Tap(program, engine::FindShown(button))) return;
        } catch (const engine::GameError&) {  // not here
        }
    }
}

// How far a run has come: somewhere in it, nobody left to fight in the last room, in the profile.
enum class Phase { Run, End, Counted };

// The game is killed after so many frames of a phase, or before so many calls to the disk.
struct Death {
    Phase phase = Phase::Run;
    enum Of { Frame, DiskCall } of = Frame;
    int after = 0;
};
using Deaths = std::vector<Death>;

// One start of the game. Plays a run, or goes on with it, until its rewards are taken and the menu is at
// rest, unless death comes first.
class Life {
public:
    Life(Session& session, Diary& diary, Deaths deaths)
        : _session(session), _diary(diary), _deaths(std::move(deaths)), _counted(diary.Read().runCounted) {}

    // A weak hero falls sooner or later.
    void Play(const game::JourneyStart& start, bool weak);

private:
    void ComeNearer(Death::Of what);
    void OnReplaced(const std::filesystem::path& file);
    void Help(game::JourneyCtx& run, bool weak);

    Session& _session;
    Diary& _diary;
    Deaths _deaths;
    bool _counted;  // the run is in the profile
    int _framesInRoom = 0;
    std::int32_t _room = -1;
    std::optional<Witness> _witness;
    MortalDisk _disk{[this] {
                         if (_witness) _witness->Look();
                         ComeNearer(Death::DiskCall);
                     },
                     [this](const auto& file) { OnReplaced(file); }};
};

void Life::ComeNearer(Death::Of what) {
    const Phase phase = _counted                             ? Phase::Counted
                        : _witness && _witness->SeesTheEnd() ? Phase::End
                                                             : Phase::Run;
    for (Death& death : _deaths) {
        if (death.phase == phase && death.of == what && death.after-- == 0) ::kill(::getpid(), SIGKILL);
    }
}

void Life::OnReplaced(const std::filesystem::path& file) {
    if (file.filename() == "save.json") _diary.Note(Diary::RunSaved);
    if (file.filename() != "snapshot.json") return;
    _diary.Note(Diary::ProfileSaved);
    _counted = _diary.Read().runCounted;
}

// This is no test of skill: nobody has to win a long fight.
void Life::Help(game::JourneyCtx& run, bool weak) {
    constexpr int LongFight = 60 * 30;  // frames
    if (std::exchange(_room, run.CurrentLevelIndex()) != _room) _framesInRoom = 0;
    if (++_framesInRoom % LongFight == 0) run.KillEnemies.Raise();
    if (weak && run.CurrentLevelIndex() > 3 && !run.PlayerHp()->Dead()) run.PlayerHp()->SetHp(1);
}

void Life::Play(const game::JourneyStart& start, bool weak) {
    constexpr int Patience = 60 * 60 * 20;  // frames
    _session.SetGod(!weak);
    for (int frame = 0; frame < Patience; ++frame) {
        _session.Step();
        const auto game = _session.Game().GetRoot().Context()->Game();
        if (game && !_witness) _witness.emplace(game, _diary);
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
        if (!menu->Screen()->Windows().IsOpen("views/continue-journey")) {
            game->Machine().Dispatch(game::GameNodeFactory::StartJourney(start));
        }
    }
    throw engine::GameError("the run never ends: " + DescribeState(_session.Game()));
}

// ---- many of them ----

// Does something in a process of its own, and ends it there and then.
pid_t Start(const engine::Action& work) {
    std::fflush(nullptr);
    const auto process = ::fork();
    if (process != 0) return process;
    int result = 0;
    try {
        work();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        result = 1;
    }
    std::fflush(nullptr);
    ::_exit(result);
}

// False when it was killed.
bool Survived(pid_t process) {
    int status = 0;
    ::waitpid(process, &status, 0);
    if (WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) return false;
    if (status != 0) throw engine::GameError("a game went wrong");
    return true;
}

// A strong hero, whom the next chapter brings to a new level and to an event.
void PreparePlayer(Session& session) {
    const auto game = GameOf(session);
    auto& meta = game->MetaContext();
    meta.Cheats().ApplyPreset("everything");
    meta.Tutorial().Reach(game::TutorialStep::CoreTutorialCompleted);
    meta.Cheats().CompleteNextRaid();
    meta.Cheats().CompleteNextRaid();
    meta.Cheats().ResetToLevel(2);
    WaitFor(session, "the menu", [&] {
        const auto menu = game->Menu();
        if (game->Journey()) game->Machine().Dispatch(game::GameNodeFactory::OpenMainMenu());
        if (!menu || !menu->Screen()) return false;
        AnswerWindow(session.Game());
        return menu->Screen()->Loaded().Get();
    });
    session.Close();
}

// With 300 runs, these are all frames and all calls to the disk from the fall of the last enemy to the menu.
Deaths DeathsOf(int run, int runs, engine::IRandom& random) {
    constexpr int Moments = 300, EndFrames = 280, CountedFrames = 230;
    const int moment = run * Moments / runs;
    const auto at = [&](Phase phase, int frames) -> Death {
        if (moment < frames) return {phase, Death::Frame, moment};
        return {phase, Death::DiskCall, moment - frames};
    };
    return {{Phase::Run, Death::Frame, random.Range(0, 3000)},
            {Phase::Run, Death::DiskCall, random.Range(0, 60)},
            at(Phase::End, EndFrames),
            at(Phase::Counted, CountedFrames)};
}

// Throws GameError unless the profile holds in the end what the diary tells.
void PlayRun(Session& session, const std::filesystem::path& folder, int number, int runs) {
    engine::Random random(static_cast<std::uint64_t>(number));
    Diary diary(folder / "diary");
    const bool isEvent = number % 4 == 3, weak = number % 5 == 4;
    const game::JourneyStart start = isEvent ? game::JourneyStart{.Raid = "honey_rush", .Event = "honey_rush"}
                                             : game::JourneyStart{.Raid = "undercroft"};
    Deaths deaths = DeathsOf(number, runs, random);
    int lives = 1;
    const auto live = [&] {
        session.SetSeed(static_cast<std::uint64_t>(number * 100 + lives));
        Life(session, diary, deaths).Play(start, weak);
        const auto owned = OwnedBy(GameOf(session)->MetaContext().State());
        const auto wrong = Difference(owned, diary.Read().profile);
        if (!wrong.empty()) throw engine::GameError("too much in the profile:" + ToText(wrong));
    };
    for (; !Survived(Start(live)); ++lives) {
        diary.Note(Diary::Killed);
        if (!deaths.empty()) deaths.erase(deaths.begin());
    }
    std::printf("run %d: %s, killed %d times\n", number, start.Raid.c_str(), lives - 1);
}

void PlayRuns(Session& session, Arguments& words) {
    const int runs = words.Number<int>();
    const auto folder = std::filesystem::temp_directory_path() / ("kills-" + std::to_string(::getpid()));
    session.SetFolder(folder / "start");
    Survived(Start([&] {
        PreparePlayer(session);
        Diary(folder / "start" / "diary").Had(OwnedBy(GameOf(session)->MetaContext().State()));
    }));
    // Next to each other, as many as the machine can do.
    const int lanes = std::clamp(static_cast<int>(std::thread::hardware_concurrency()), 1, runs);
    std::vector<pid_t> processes;
    for (int lane = 0; lane < lanes; ++lane) {
        processes.push_back(Start([&] {
            for (int run = lane; run < runs; run += lanes) {
                const auto own = folder / std::to_string(run);
                std::filesystem::copy(folder / "start", own);
                session.SetFolder(own);
                try {
                    PlayRun(session, own, run, runs);
                } catch (const engine::GameError&) {
                    throw engine::GameError("see run " + std::to_string(run) + ": " + own.string());
                }
                std::filesystem::remove_all(own);
            }
        }));
    }
    for (const auto process : processes) Survived(process);
    std::filesystem::remove_all(folder);
}

}  // namespace

std::vector<Command> KillsCommands() {
    return {{"kills", "RUNS",
             "the bot plays so many runs, the game being killed all the time; says whether all that they "
             "brought is there, once",
             &PlayRuns}};
}
