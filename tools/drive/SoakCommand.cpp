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
#include "engine/services/Platform.h"
#include "meta/IMetaContext.h"
#include "meta/debug/IMetaCheatsController.h"
#include "run/level/ILevelCtx.h"

namespace {

constexpr int AbilitiesInARun = 12;  // of a hero who reaches the last stage
constexpr float Patience = 300;      // seconds of game time that a room may last

struct Played {
    std::string kind;
    bool won = false;
    float seconds = 0;
};

std::string KindOf(const game::ILevelCtx& level) {
    const std::string& type = level.StageConfiguration().Type;
    if (!type.empty()) return type;
    return level.LevelConfig().WaveSpawns.empty() ? "fight" : "waves";
}

// The chapters in their order; the first steps of a new player are none.
std::vector<const configuration::RaidsConfiguration::Raid*> Chapters(
    const configuration::LogicalConfiguration& rules) {
    std::vector<const configuration::RaidsConfiguration::Raid*> chapters;
    for (const auto& [name, raid] : rules.Raids.RaidsLookup) {
        if (raid->Index >= 0 && !configuration::IsTutorial(raid->Name)) chapters.push_back(raid);
    }
    return chapters;
}

Played PlayRoom(Session& session, const game::JourneyStart& start) {
    StartRun(session, start);
    const auto game = GameOf(session);
    const auto run = game->Journey();
    Played room{KindOf(*run->Level())};
    const auto last = static_cast<std::int32_t>(run->Stages().size()) - 1;
    for (int i = AbilitiesInARun * start.LevelIdx / std::max(1, last); i > 0; --i) {
        run->IncreaseAbility(game->AbilitiesService().PickLevelUpAbilities(run->Abilities(), 1, 0).at(0));
    }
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
        if (run->CurrentLevelIndex() != start.LevelIdx) ended = room.won = true;
        // Some abilities bring him back at once.
        dead = run->PlayerHp()->Dead() ? dead + 1 : 0;
        if (dead > 60) ended = true;
    }
    session.SetBot(false);
    run->OpenMainMenu();
    WaitFor(session, "the menu", [&] { return !game->Journey(); });
    return room;
}

void Report(const std::map<std::string, std::vector<Played>>& rooms) {
    std::printf("%-10s %6s %6s %10s %10s\n", "kind", "rooms", "won", "median s", "longest s");
    for (const auto& [kind, played] : rooms) {
        std::vector<float> seconds;
        for (const Played& room : played) seconds.push_back(room.seconds);
        std::ranges::sort(seconds);
        const auto won = std::ranges::count(played, true, &Played::won);
        std::printf("%-10s %6zu %5.0f%% %10.1f %10.1f\n", kind.c_str(), played.size(),
                    100.0 * static_cast<double>(won) / static_cast<double>(played.size()),
                    seconds[seconds.size() / 2], seconds.back());
    }
}

// With the strength that each chapter asks for. Errors in the log end it, as everywhere.
void Soak(Session& session, Arguments& words) {
    auto count = words.Number<std::int32_t>();
    const auto game = GameOf(session);
    auto& random = *engine::Platform::Current().Random;
    std::map<std::string, std::vector<Played>> rooms;
    const auto chapters = Chapters(game->GameConfig().Logic());
    for (; count > 0; --count) {
        const auto chapter = random.Range(0, static_cast<std::int32_t>(chapters.size()));
        const auto& raid = *chapters[static_cast<std::size_t>(chapter)];
        const auto stages = static_cast<std::int32_t>(raid.StagesNormal.size());
        const game::JourneyStart start{.Raid = raid.Name, .LevelIdx = random.Range(0, stages)};
        const std::string strength = "chapter_" + std::to_string(chapter + 1);
        if (!game->MetaContext().Cheats().ApplyPreset(strength)) {
            throw engine::GameError("there is no preset " + strength);
        }
        const Played room = PlayRoom(session, start);
        std::printf("%s %d: %s, %s after %.1f s\n", start.Raid.c_str(), start.LevelIdx, room.kind.c_str(),
                    room.won ? "won" : "lost", room.seconds);
        std::fflush(stdout);
        rooms[room.kind].push_back(room);
    }
    Report(rooms);
}

}  // namespace

std::vector<Command> SoakCommands() {
    return {
        {"soak", "ROOMS", "the bot plays random rooms; says which are won, and how long they take", &Soak}};
}
