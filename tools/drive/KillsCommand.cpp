/*
 * Plays many runs while killing the game at planned moments, and compares the profile with the
 * diary after each life that reaches its end. Each life is a process of its own, so a kill takes
 * only that life, and what lasts is what lies in the run's folder. A first process prepares a
 * player there, each run starts from a copy, and several lanes of runs go on side by side. Folders
 * of failed runs stay to be looked at.
 */
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <thread>

#include "Arguments.h"
#include "Command.h"
#include "Life.h"
#include "Runs.h"
#include "Session.h"
#include "meta/IMetaContext.h"
#include "meta/debug/CheatsController.h"
#include "meta/tutorial/TutorialController.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainScreenCtx.h"

namespace {

// Does something in a process of its own, and ends it there and then.
pid_t Start(const engine::Action& work) {
    // Text still in the buffers would be copied by the fork and printed twice. The child flushes
    // for itself at the end, because _exit doesn't.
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
    // Only SIGKILL is a kill that was meant. Another signal or a result other than 0 is a failure
    // and throws.
    if (WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) return false;
    if (status != 0) throw engine::GameError("the game went wrong");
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
    constexpr int Moments = 300, EndFrames = 270, CountedFrames = 180;
    // Spreads the runs evenly over the moments. Of 300 runs, run 100 dies in frame 100 of both
    // last phases; run 280 is past the 270 frames of the first, so there it dies at disk call 10,
    // and in the second at call 100.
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
    // Run 3 is an event, run 4 a weak one, run 19 both.
    const bool isEvent = number % 4 == 3, weak = number % 5 == 4;
    const game::JourneyStart start = isEvent ? game::JourneyStart{.Raid = "honey_rush", .Event = "honey_rush"}
                                             : game::JourneyStart{.Raid = "undercroft"};
    Deaths deaths = DeathsOf(number, runs, random);
    int lives = 1;
    const auto live = [&] {
        // A new seed for each life, so that the next one doesn't repeat the last: run 7 has 701,
        // then 702.
        session.SetSeed(static_cast<std::uint64_t>(number * 100 + lives));
        Life(session, diary, deaths).Play(start, weak);
        const auto owned = OwnedBy(GameOf(session)->MetaContext().State());
        // Counts below 0 are things that the profile lacks, and fail as well.
        const auto wrong = Difference(owned, diary.Read().profile);
        if (!wrong.empty()) throw engine::GameError("too much in the profile:" + ToText(wrong));
    };
    for (; !Survived(Start(live)); ++lives) {
        // The parent writes this, since the killed child can't. It also strikes out the death
        // itself: the child had only a copy of the list.
        diary.Note(Diary::Killed);
        if (!deaths.empty()) deaths.erase(deaths.begin());  // so that it ends
    }
    std::printf("run %d: %s, killed %d times\n", number, start.Raid.c_str(), lives - 1);
}

void KillRuns(Session& session, Arguments& words) {
    // At least 1, because DeathsOf divides by it and the clamp below needs an upper bound that
    // isn't under 1.
    const int runs = std::max(1, words.Number<int>());
    const auto folder = std::filesystem::temp_directory_path() / ("kills-" + std::to_string(::getpid()));
    std::filesystem::remove_all(folder);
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
            // With 8 lanes, lane 3 plays runs 3, 11, 19 and so on, so no two lanes share a folder.
            // A failure ends its own lane only.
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
    // Waits for every lane, even after one has failed, so none is left running when the command
    // ends.
    const auto failed = std::ranges::count_if(processes, [](pid_t process) {
        int status = 0;
        ::waitpid(process, &status, 0);
        return status != 0;
    });
    if (failed > 0) throw engine::GameError("a run went wrong");
    std::filesystem::remove_all(folder);
}

}  // namespace

std::vector<Command> KillsCommands() {
    return {{"kills", "RUNS",
             "the bot plays so many runs, the game being killed all the time; says whether all that they "
             "brought is there, once",
             &KillRuns}};
}
