/*
 * Lives the lives of several players in processes side by side and prints tables of how their runs
 * went. The parent forks a child for each player, and they share two pipes: one hands out places,
 * so that only some work at once, the other brings a record of each run back to the parent. On
 * certain days a child splits off copies of itself that try the next chapter and end. The parent
 * listens until the last process that could tell something has gone, sorts the records by chapter
 * and day, prints them, and then collects how the children ended.
 */
#include "FoughtYears.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <map>
#include <set>
#include <string>

#include "drive/Bot.h"
#include "drive/RunWatch.h"
#include "engine/core/GameError.h"
#include "engine/scene/SceneSystem.h"
#include "engine/ui/Button.h"
#include "engine/ui/UiSystem.h"
#include "journey/JourneyCtx.h"
#include "meta/EagerPlayer.h"
#include "ui/window/Windows.h"

namespace {

using configuration::GameDifficulty;

constexpr float Patience = 300,
                Despair = 900;  // seconds in a room; then he gives up, then something is wrong
// Probes are split off after these days have been lived, if the plan asks for any.
const std::set ProbeDays{1, 3, 7, 14, 30, 60, 90};

// A run through a chapter, as the processes tell each other of it.
struct Try {
    // Goes through a pipe as plain bytes, so it must hold no pointers or strings. It also has to
    // stay small: the system keeps short writes in one piece, and so records from several
    // processes don't mix.
    int player, day;
    bool isProbe, isHard, isWon;
    int chapter, room;
    float strength, minutes, lost;  // of his health, in shares
    std::array<char, 24> name;
};

// What the processes share: places for those whose turn it is, and what came of their runs.
class Arena {
public:
    // Has to be made before the first fork, so that all processes inherit the same pipes. Each
    // byte in the first pipe is a free place: with 4 places, 4 bytes are put in, and a fifth
    // process that wants one waits in read until somebody leaves.
    explicit Arena(int places) {
        if (::pipe(_places) != 0 || ::pipe(_tries) != 0) throw engine::GameError("there are no pipes");
        while (places-- > 0) Leave();
    }
    void Enter() {
        char place;
        if (::read(_places[0], &place, 1) != 1) throw engine::GameError("the places have gone");
    }
    void Leave() { Write(_places[1], '.'); }
    void Tell(const Try& run) { Write(_tries[1], run); }
    // For who has sent the others off and tells nothing himself: false when all have gone.
    bool Hear(Try& next) {
        ::close(std::exchange(_tries[1], -1));
        // The end shows only when no process holds the writing side any more, so the parent had to
        // close its own above, or it would wait here forever. Probes inherit that side, too, so
        // they are waited for as well. From the second call on, the close gets -1 and does
        // nothing.
        return ::read(_tries[0], &next, sizeof next) == sizeof next;
    }

private:
    template <class T>
    static void Write(int pipe, const T& value) {
        if (::write(pipe, &value, sizeof value) != sizeof value) throw engine::GameError("nobody listens");
    }
    int _places[2], _tries[2];
};

// ---- a fight

// The question whether he wants to go on, while it is asked.
const engine::SceneObject* FindQuestion() {
    std::vector<game::Windows*> places;
    engine::SceneSystem::Get().Root().GetComponentsInChildren(places);
    for (const auto* place : places) {
        for (const auto* window : place->Open()) {
            if (window->Name() == "PlayerDead") return window;
        }
    }
    return nullptr;
}

// The bot plays. When the hero falls for the first time, a match or a film brings him back.
Played Fight(game::EagerPlayer& player, game::JourneyCtx& run) {
    auto& program = player.Running();
    program.Platform.Desktop.Ad = engine::AdAnswer::Watched;
    // Nobody looks, and to draw takes half of the time.
    program.Frame.Draw.Clear();
    // Clearing has taken away everything that hung on Draw, so the layout of the interface is
    // connected again by itself.
    const auto layout = program.Frame.Draw.Connect([] { engine::UiSystem::Get().Layout(); });
    Bot bot;
    RunWatch watch(run);
    int questions = 0;
    for (bool isAsked = false; !watch.Ended;) {
        // The scene is searched only while the hero is down, not in each frame of the fight.
        const auto* question = watch.FramesDead > 0 ? FindQuestion() : nullptr;
        // Counts when the question appears, not the frames it stays: one that is open for 40
        // frames counts once.
        if (question && !isAsked) ++questions;
        isAsked = question;
        const bool isTired = watch.SecondsInRoom > Patience;
        if (question || isTired) bot.LetGo(program);
        if (!question && !isTired) {
            // Three cases: he plays on while nothing is asked, he takes the offer at the first
            // question, and at a second one, or once he is tired, he does nothing more. The steps
            // go on until the watch sees the end of the run.
            bot.Play(program);
        } else if (question && questions == 1 && !isTired) {
            std::vector<engine::Button*> answers;
            question->GetComponentsInChildren(answers);
            for (const auto* answer : answers) {
                const std::string& name = answer->Owner().Name();
                if (name == "ButtonFree" || name == "ButtonAd") Bot::Tap(program, answer->Owner());
            }
        }
        player.Step();
        watch.Look(game::EagerPlayer::FrameTime);
        // The bot has let go long before, at Patience, so a run that still goes on at this point
        // is stuck, and the error ends this player's life.
        if (watch.SecondsInRoom > Despair)
            throw engine::GameError("room " + std::to_string(watch.Seen.stage) + " of " +
                                    run.CurrentChapterConfig().Name + " never ends");
    }
    return watch.Seen;
}

// ---- a life

// What he has made stronger so far.
int StepsForward(game::EagerPlayer& player) {
    // A total since the beginning; the caller takes the difference of two calls to get the steps
    // of one day.
    int all = 0;
    for (const char* name : {"upgrade", "upgrade-hero", "buy-talent", "fuse"})
        all += player.Operations[name].done;
    return all;
}

// Lives one player's days in his own process. His number is also the seed, so each player lives
// another life.
void Live(const FoughtYears& plan, Arena& arena, int number) {
    game::EagerPlayer player(static_cast<std::uint64_t>(number), game::EagerPlayer::Manner::Sensible,
                             plan.sessionsPerDay);
    int day = 1;
    bool isProbe = false;
    // Called for each run, in daily life and in probes alike. It holds day and isProbe by
    // reference, so whatever they are when a run begins goes into its record.
    player.Fight = [&](game::JourneyCtx& run) {
        const auto& chapter = run.CurrentChapterConfig();
        Try told{.player = number, .day = day, .isProbe = isProbe, .chapter = chapter.Index};
        told.isHard = run.GameDifficulty() == GameDifficulty::Hard;
        told.strength = player.Strength(run.Stages());
        // Copies 23 letters at most. The rest of the array was set to zero above, so the name has
        // an end even when it is cut.
        chapter.Name.copy(told.name.data(), told.name.size() - 1);
        const Played seen = Fight(player, run);
        told.isWon = seen.won;
        told.room = seen.stage;
        told.minutes = seen.seconds / 60;
        told.lost = seen.lost;
        arena.Tell(told);
        // Probes are told to the parent, and appear in its table rather than line by line.
        if (isProbe) return;
        std::printf("player %d, day %d: %s%s %s in room %d after %.1f min, strength %.2f%s\n", number, day,
                    chapter.Name.c_str(), told.isHard ? " hard" : "", seen.won ? "won" : "lost", seen.stage,
                    told.minutes, told.strength, seen.falls.c_str());
        std::fflush(stdout);
    };
    for (; day <= plan.days && !player.HasFinished(GameDifficulty::Hard); ++day) {
        const int before = StepsForward(player);
        // A place is held for one day and then given back, so when there are more players than
        // places they take turns.
        arena.Enter();
        player.LiveDay();
        arena.Leave();
        std::printf("player %d, %s; %d steps forward\n", number, player.Describe().c_str(),
                    StepsForward(player) - before);
        // What is still in the buffer when the process is split would be printed by both.
        std::fflush(stdout);
        for (int probe = ProbeDays.contains(day) ? plan.probes : 0; probe > 0; --probe) {
            // True in the copy, false in the one who lives on and goes to the next probe. Each
            // copy gets a seed of its own: player 3 with two probes gives 3002 and 3001.
            if (!player.Split(static_cast<std::uint64_t>(1000 * number + probe))) continue;
            isProbe = true;
            // The place of the day has been given back, so the copy has to queue for its own.
            arena.Enter();
            player.Open();
            player.TryNextChapter();
            arena.Leave();
            // Keeps the copy from living the days that belong to the original.
            return;
        }
    }
    for (const auto& fault : player.Faults) std::printf("player %d: %s\n", number, fault.c_str());
    // Caught in FoughtYears::Live, where it makes this process end with 1.
    if (!player.Faults.empty()) throw engine::GameError(std::to_string(player.Faults.size()) + " faults");
}

// ---- what is told

// All tries of the players at one chapter.
using Tries = std::vector<Try>;

// For each player a number.
template <class TNumber>
std::string ForEach(int players, const Tries& tries, const TNumber& number) {
    // A player without tries, or with a number of 0, gets a dash: 4 for the first of three
    // players, none for the second and 0 for the third give "4 - -".
    std::string text;
    for (int player = 1; player <= players; ++player) {
        Tries his;
        std::ranges::copy_if(tries, std::back_inserter(his), [&](auto& run) { return run.player == player; });
        const int found = his.empty() ? 0 : number(his);
        text += (text.empty() ? "" : " ") + (found > 0 ? std::to_string(found) : "-");
    }
    return text;
}

float LostPerMinute(const Tries& tries) {
    float lost = 0, minutes = 0;
    for (const auto& run : tries) {
        lost += run.lost;
        minutes += run.minutes;
    }
    // Sums first, then divides, so long runs weigh more: half the health in 1 minute and half in 4
    // give 1 / 5 = 0.2, not the mean of 0.5 and 0.125.
    return lost / minutes;
}

void PrintChapter(int players, const Tries& tries) {
    const auto wonOn = [](const Tries& his) {
        const auto won = std::ranges::find_if(his, &Try::isWon);
        // Days begin at 1, so 0 is free to mean that he hasn't won, and ForEach makes a dash of
        // it.
        return won == his.end() ? 0 : won->day;
    };
    const auto count = [](const Tries& his) {
        const auto won = std::ranges::find_if(his, &Try::isWon);
        // Counts up to the first win and includes it: lost, lost, won, won gives 2 + 1 = 3.
        // Without a win it is the number of all tries.
        return static_cast<int>(won - his.begin()) + (won == his.end() ? 0 : 1);
    };
    // There is at least one try, since a chapter gets its entry with its first record. Each
    // player's records arrive in the order he sent them, so his[0] is his first try.
    std::printf(
        "%-12s%-6s %-14s %-14s %-14s %-14s %10.0f%%\n", tries[0].name.data(), tries[0].isHard ? "hard" : "",
        ForEach(players, tries, [](auto& his) { return his[0].day; }).c_str(),
        ForEach(players, tries, wonOn).c_str(), ForEach(players, tries, count).c_str(),
        ForEach(players, tries, [](auto& his) { return his[0].room; }).c_str(), 100 * LostPerMinute(tries));
}

// Puts the probes of all players on that day and chapter in one row; the room is the mean of where
// they ended.
void PrintProbes(int day, const Tries& tries) {
    int won = 0, rooms = 0;
    for (const auto& run : tries) {
        won += run.isWon ? 1 : 0;
        rooms += run.room;
    }
    const auto count = static_cast<int>(tries.size());
    std::printf("%-5d %-12s%-6s %6d of %-3d %6.1f %20.0f%%\n", day, tries[0].name.data(),
                tries[0].isHard ? "hard" : "", won, count,
                static_cast<float>(rooms) / static_cast<float>(count), 100 * LostPerMinute(tries));
}

}  // namespace

bool FoughtYears::Live() const {
    Arena arena(fightsAtOnce);
    for (int number = 1; number <= players; ++number) {
        // The parent goes on to the next player. The child stays in the body and leaves by exit,
        // so it neither forks further players nor prints the tables.
        if (::fork() != 0) continue;
        int failed = 0;
        try {
            ::Live(*this, arena, number);
        } catch (const std::exception& error) {
            std::printf("player %d: %s\n", number, error.what());
            failed = 1;
        }
        // Waits for the probes this player has split off; one that failed makes him fail, too.
        for (int status; ::wait(&status) > 0;) failed |= status != 0;
        std::exit(failed);
    }
    using Place = std::pair<bool, int>;  // on Hard, and which chapter
    // Sorted by the key: false comes before true, so the chapters on Hard follow all the others,
    // each group by its index.
    std::map<Place, Tries> chapters;
    std::map<std::pair<int, Place>, Tries> probes;  // by day
    // Has to come before the wait at the end: a pipe that nobody empties fills up, and the
    // children would hang in writing while the parent waits for them.
    for (Try next; arena.Hear(next);) {
        const Place place{next.isHard, next.chapter};
        (next.isProbe ? probes[{next.day, place}] : chapters[place]).push_back(next);
    }
    std::printf("\n%-18s %-14s %-14s %-14s %-14s %s\n", "chapter", "first try, day", "won, day", "tries",
                "first in room", "health lost a minute");
    for (const auto& [place, tries] : chapters) PrintChapter(players, tries);
    if (!probes.empty())
        std::printf("\n%-5s %-18s %-13s %6s %21s\n", "day", "next chapter", "won", "room",
                    "health lost a minute");
    for (const auto& [day, tries] : probes) PrintProbes(day.first, tries);
    bool isGood = true;
    // Goes through all children even after a bad one; a status other than 0 covers both a failure
    // and a crash.
    for (int status; ::wait(&status) > 0;) isGood = isGood && status == 0;
    return isGood;
}
