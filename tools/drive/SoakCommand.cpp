#include <algorithm>
#include <cstdio>
#include <map>

#include "Arguments.h"
#include "Command.h"
#include "Runs.h"
#include "Session.h"
#include "abilities/IAbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/services/Platform.h"
#include "meta/IMetaContext.h"
#include "meta/debug/IMetaCheatsController.h"
#include "run/level/ILevelCtx.h"

namespace {

constexpr int AbilitiesInARun = 12;  // of a hero who reaches the last stage
constexpr float Patience = 300;      // seconds of game time that a room may last

struct Room {
    std::string place;  // the chapter or event
    std::string kind;
    game::JourneyStart start;
    std::string strength;  // names a preset
};

struct Played {
    bool won = false;
    float seconds = 0;
    float health = 0;  // share of it that was left
};

std::string KindOf(const configuration::RaidsTable::Stage& stage,
                   const configuration::RaidsConfiguration& rules) {
    if (!stage.Type.empty()) return stage.Type;
    return rules.Levels.at(configuration::RowKey(stage.Levels.at(0))).WaveSpawns.empty() ? "fight" : "waves";
}

// All that there are, but for the first steps of a new player.
std::vector<Room> FindRooms(const configuration::LogicalConfiguration& rules) {
    using configuration::GameDifficulty;
    std::vector<Room> rooms;
    const auto add = [&](const std::string& place, const auto& stages, const game::JourneyStart& start,
                         const std::string& strength) {
        for (std::size_t i = 0; i < stages.size(); ++i) {
            Room room{place, KindOf(stages[i], rules.Raids), start, strength};
            room.start.LevelIdx = static_cast<std::int32_t>(i);
            rooms.push_back(room);
        }
    };
    int chapter = 0;
    for (const auto& [name, raid] : rules.Raids.RaidsLookup) {
        if (raid->Index < 0 || configuration::IsTutorial(raid->Name)) continue;
        const std::string strength = "chapter_" + std::to_string(++chapter);
        add(name, raid->StagesNormal, {.Raid = raid->Name}, strength);
        add(name + " hard", raid->StagesHard, {.Raid = raid->Name, .GameDifficulty = GameDifficulty::Hard},
            strength + "_hard");
    }
    for (const auto& [name, event] : rules.EventsRework.EventsRework) {
        const auto& raid = *rules.Raids.RaidsLookup.at(configuration::RowKey(event.Raid));
        add(name, raid.StagesNormal, {.Raid = event.Raid, .Event = name},
            "chapter_" + std::to_string(event.UnlockAfterRaidIndex + 1));
    }
    return rooms;
}

Played PlayRoom(Session& session, const game::JourneyStart& start) {
    StartRun(session, start);
    const auto game = GameOf(session);
    const auto run = game->Journey();
    const auto last = static_cast<std::int32_t>(run->Stages().size()) - 1;
    for (int i = AbilitiesInARun * start.LevelIdx / std::max(1, last); i > 0; --i) {
        run->IncreaseAbility(game->AbilitiesService().PickLevelUpAbilities(run->Abilities(), 1, 0).at(0));
    }
    Played room;
    bool ended = false;
    const auto listening = run->OnJourneyCompleted.Subscribe([&](bool completed) {
        ended = true;
        room.won = completed;
    });
    session.SetBot(true);
    for (int dead = 0; !ended;) {
        session.Step();
        room.seconds += Session::FrameTime;
        if (room.seconds > Patience) {
            throw engine::GameError("stage " + std::to_string(start.LevelIdx) + " of " + start.Raid +
                                    " never ends");
        }
        const auto& health = *run->PlayerHp();
        room.health = static_cast<float>(health.Hp()) / static_cast<float>(health.MaxHp());
        if (run->CurrentLevelIndex() != start.LevelIdx) ended = room.won = true;
        // Some abilities bring him back at once.
        dead = health.Dead() ? dead + 1 : 0;
        if (dead > 60) ended = true;
    }
    session.SetBot(false);
    run->OpenMainMenu();
    WaitFor(session, "the menu", [&] { return !game->Journey(); });
    return room;
}

using Results = std::map<std::string, std::vector<Played>>;

void Report(const char* title, const Results& results) {
    std::printf("\n%-18s %6s %6s %10s %10s %12s\n", title, "rooms", "won", "median s", "longest s",
                "health left");
    for (const auto& [name, played] : results) {
        std::vector<float> seconds;
        float won = 0, health = 0;
        for (const Played& room : played) {
            seconds.push_back(room.seconds);
            if (!room.won) continue;
            ++won;
            health += room.health;
        }
        std::ranges::sort(seconds);
        std::printf("%-18s %6zu %5.0f%% %10.1f %10.1f %11.0f%%\n", name.c_str(), played.size(),
                    100 * won / static_cast<float>(played.size()), seconds[seconds.size() / 2],
                    seconds.back(), 100 * health / std::max(1.0f, won));
    }
}

// With the strength that each place asks for. Errors in the log end it, as everywhere.
void Soak(Session& session, Arguments& words) {
    auto count = words.Number<std::int32_t>();
    const auto game = GameOf(session);
    auto& random = *engine::Platform::Current().Random;
    auto rooms = FindRooms(game->GameConfig().Logic());
    while (!words.IsEmpty()) {
        const std::string word = words.Word();
        std::erase_if(rooms, [&](const Room& room) {
            return (room.place + " " + room.kind + " ").find(word + " ") == std::string::npos;
        });
        if (rooms.empty()) throw engine::GameError("there are no such rooms: " + word);
    }
    Results byKind, byPlace;
    for (std::size_t next = 0; count > 0; --count, ++next) {
        next %= rooms.size();
        if (next == 0) random.Shuffle(rooms);
        const Room& room = rooms[next];
        if (!game->MetaContext().Cheats().ApplyPreset(room.strength)) {
            throw engine::GameError("there is no preset " + room.strength);
        }
        const Played played = PlayRoom(session, room.start);
        std::printf("%s %d: %s, %s after %.1f s, %.0f%% left\n", room.place.c_str(), room.start.LevelIdx,
                    room.kind.c_str(), played.won ? "won" : "lost", played.seconds, 100 * played.health);
        std::fflush(stdout);
        byKind[room.kind].push_back(played);
        byPlace[room.place + " " + room.kind].push_back(played);
    }
    Report("kind", byKind);
    Report("place", byPlace);
}

}  // namespace

std::vector<Command> SoakCommands() {
    return {{"soak", "ROOMS [PLACE] [KIND]",
             "the bot plays random rooms; says which are won, and how long they take", &Soak}};
}
