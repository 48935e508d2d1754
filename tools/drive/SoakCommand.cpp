/*
 * Lets the bot play single rooms or whole runs and prints how they went. Both commands build a
 * list of rooms from the loaded rules, narrow it by the script's words and hand a room at a time
 * to Play. Play arms the hero, starts the run, steps the session until the watch has seen an end
 * and returns to the menu. What it returns is grouped and summed up by the caller. A room that
 * lasts too long, or a menu much fuller than usual afterwards, throws and so ends the whole
 * command.
 */
#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <map>

#include "Arguments.h"
#include "Command.h"
#include "RunWatch.h"
#include "Runs.h"
#include "Session.h"
#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/render/Png.h"
#include "engine/scene/SceneSystem.h"
#include "engine/services/Platform.h"
#include "framework/lifetime/IDisposable.h"
#include "meta/IMetaContext.h"
#include "meta/debug/CheatsController.h"
#include "meta/items/MetaEquipmentController.h"
#include "profile/IMetaState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"

namespace {

constexpr int AbilitiesInARun = 12;  // of a hero who reaches the last stage
// At 60 frames a second this is 18000 steps. It is held against the time in the present room, so a
// whole run may last much longer.
constexpr float Patience = 300;      // seconds of game time that a room may last

// One stage to begin at, with what the hero needs for it. Place and kind are also what the
// script's words are matched against.
struct Room {
    std::string place;  // the chapter or event
    std::string kind;
    game::JourneyStart start;
    std::string strength;  // names a preset
    std::string weapon;    // in place of the preset's
};

// OneRoom stops at the first sign of a won or lost room; WholeRun goes on until the watch itself
// says that the run has ended.
enum class Plays { OneRoom, WholeRun };

// A stage without a type is named after its first level alone: "waves" if that one has wave
// spawns, otherwise "fight". A stage without levels, or with an unknown one, throws.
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
        // Each stage gets its own copy of the start, and its position in the list becomes the
        // level index at which the run begins.
        for (std::size_t i = 0; i < stages.size(); ++i) {
            Room room{place, KindOf(stages[i], rules.Raids), start, strength};
            room.start.LevelIdx = static_cast<std::int32_t>(i);
            rooms.push_back(room);
        }
    };
    int chapter = 0;
    for (const auto& [name, raid] : rules.Raids.RaidsLookup) {
        // Skipped before the counter goes up, so these raids use no preset number. The first raid
        // that is kept takes chapter_1, and its hard stages chapter_1_hard, whatever its own index
        // is.
        if (raid->Index < 0 || configuration::IsTutorial(raid->Name)) continue;
        const std::string strength = "chapter_" + std::to_string(++chapter);
        add(name, raid->StagesNormal, {.Raid = raid->Name}, strength);
        add(name + " hard", raid->StagesHard, {.Raid = raid->Name, .GameDifficulty = GameDifficulty::Hard},
            strength + "_hard");
    }
    for (const auto& [name, event] : rules.EventsRework.EventsRework) {
        // An event has no stages itself; it borrows those of the raid it names, and throws if
        // there is no such raid.
        const auto& raid = *rules.Raids.RaidsLookup.at(configuration::RowKey(event.Raid));
        // Raid indices count from 0 and presets from 1: an event that unlocks after raid index 2
        // is played with chapter_3.
        add(name, raid.StagesNormal, {.Raid = event.Raid, .Event = name},
            "chapter_" + std::to_string(event.UnlockAfterRaidIndex + 1));
    }
    return rooms;
}

// The object itself counts too, so one without children gives 1.
std::size_t CountObjects(const engine::SceneObject& object) {
    std::size_t count = 1;
    for (const auto& child : object.Children()) count += CountObjects(*child);
    return count;
}

// In the menu, whatever was played before, there is always about as much.
void RequireNothingLeft(Session& session) {
    // Set by the first call, which comes after the first room played, and kept as the measure for
    // all later calls in this process.
    static std::size_t usual = 0;
    // A second of game time for the menu to settle before anything is counted.
    session.Step(60);
    const auto objects = CountObjects(engine::SceneSystem::Get().Root());
    const auto live = static_cast<std::size_t>(framework::IDisposable::LiveCount());
    if (usual == 0) usual = objects + live;
    // The limit is wide because the menu varies a little. If 500 was usual, 1000 still passes and
    // 1001 throws.
    if (objects + live > 2 * usual) {
        throw engine::GameError("something of a room is left: " + std::to_string(objects) + " objects and " +
                                std::to_string(live) + " things of the game");
    }
}

// In place of the weapon he has, as good as that one.
void TakeWeapon(game::IMetaContext& meta, const std::string& weapon) {
    using game::EquipmentSlot;
    // This refers to the slot, so it shows the new weapon once that is equipped, while "old" stays
    // the former one, whose rarity and level are the goal.
    const auto& worn = meta.State().Equipment().In(EquipmentSlot::Weapon);
    const auto old = worn.Get();
    if (old->Configuration().Name == weapon) return;
    meta.Cheats().Give(weapon + "_" + engine::ToText(old->Rarity().Get()));
    const auto& bag = meta.State().Inventory().Items().Items();
    const auto found = std::ranges::find(bag, weapon, [](auto& item) { return item->Configuration().Name; });
    if (found == bag.end()) throw engine::GameError("there is no weapon " + weapon);
    // The temporary pointer keeps the item alive for the whole call, whatever becomes of its place
    // in the bag.
    meta.Equipment().EquipItem(*std::shared_ptr(*found), EquipmentSlot::Weapon);
    meta.Cheats().Give("soft_100000000");
    meta.Cheats().Give("material_weapon_1000000");
    // A refused upgrade ends the loop as well, so it can't spin forever when the new weapon goes
    // no higher.
    while (worn.Get()->Level().Get() < old->Level().Get() && meta.Equipment().UpgradeItem(*worn.Get())) {
    }
}

// As strong as this place asks for.
Played Play(Session& session, const Room& room, Plays plays) {
    const auto game = GameOf(session);
    // The preset comes first, because TakeWeapon copies the rarity and level of the weapon that
    // the preset puts on. Both are done before the run starts.
    if (!game->MetaContext().Cheats().ApplyPreset(room.strength)) {
        throw engine::GameError("there is no preset " + room.strength);
    }
    if (!room.weapon.empty()) TakeWeapon(game->MetaContext(), room.weapon);
    StartRun(session, room.start);
    const auto run = game->Journey();
    const auto last = static_cast<std::int32_t>(run->Stages().size()) - 1;
    // Gives the abilities a hero would have gathered on the way, rounded down. With 20 stages the
    // last index is 19, so stage 10 gets 12 * 10 / 19 = 6, stage 0 none and the last all 12. A
    // single stage would divide by 0 but for the max.
    for (int i = AbilitiesInARun * room.start.LevelIdx / std::max(1, last); i > 0; --i) {
        // Picked one at a time, so that each choice already knows the abilities taken before it.
        run->IncreaseAbility(game->AbilitiesService().PickLevelUpAbilities(run->Abilities(), 1, 0).at(0));
    }
    RunWatch watch(*run);
    session.SetBot(true);
    while (!watch.Ended) {
        session.Step();
        watch.Look(Session::FrameTime);
        if (watch.SecondsInRoom > Patience) {
            const std::string picture =
                std::filesystem::temp_directory_path() / (room.place + "-endless.png");
            // This steps one more frame to get the picture, which is written before the throw that
            // names it.
            session.TakePictures(1, 1, [&](const auto& seen) { engine::WritePng(picture, seen); });
            throw engine::GameError("stage " + std::to_string(watch.Seen.stage) + " of " + room.place +
                                    " never ends; see " + picture);
        }
        if (plays == Plays::WholeRun) continue;
        // Once the run has moved on to another stage, the room where it began counts as won.
        if (watch.Seen.stage != room.start.LevelIdx) watch.Seen.won = true;
        // A death ends the room only after more than 60 frames, about a second.
        watch.Ended = watch.Ended || watch.Seen.won || watch.FramesDead > 60;
    }
    session.SetBot(false);
    run->OpenMainMenu();
    // The menu must have replaced the run before things are counted, or the room itself would be
    // taken for something left behind.
    WaitFor(session, "the menu", [&] { return !game->Journey(); });
    RequireNothingLeft(session);
    return watch.Seen;
}

using Results = std::map<std::string, std::vector<Played>>;

// Groups come out in the order of their names. None is empty, since Soak makes a group only by
// adding to it; the share won and the longest time rely on that.
void Report(const char* title, const Results& results) {
    std::printf("\n%-18s %6s %6s %10s %10s %12s\n", title, "rooms", "won", "median s", "longest s",
                "health left");
    for (const auto& [name, played] : results) {
        std::vector<float> seconds;
        float won = 0, health = 0;
        for (const Played& room : played) {
            seconds.push_back(room.seconds);
            // Health is averaged over won rooms only. With none won, the max below turns 0 / 0
            // into 0%.
            if (!room.won) continue;
            ++won;
            health += room.health;
        }
        std::ranges::sort(seconds);
        // For an even number this takes the upper of the two middle values: of 10, 20, 30 and 40
        // seconds it prints 30.
        std::printf("%-18s %6zu %5.0f%% %10.1f %10.1f %11.0f%%\n", name.c_str(), played.size(),
                    100 * won / static_cast<float>(played.size()), seconds[seconds.size() / 2],
                    seconds.back(), 100 * health / std::max(1.0f, won));
    }
}

// Those of a place or kind, or of both.
std::vector<Room> ReadRooms(Session& session, Arguments& words) {
    auto rooms = FindRooms(GameOf(session)->GameConfig().Logic());
    while (!words.IsEmpty()) {
        const std::string word = words.Word();
        if (word == "with") {
            const std::string weapon = words.Word();
            // The weapon goes to all rooms still in the list; words after it can narrow the list
            // further.
            for (Room& room : rooms) room.weapon = weapon;
            continue;
        }
        // Each word narrows what the words before it left. The added spaces make a match end where
        // a word ends: "5" finds "5 hard fight" and also "15 fight", but not "51 fight".
        std::erase_if(rooms, [&](const Room& room) {
            return (room.place + " " + room.kind + " ").find(word + " ") == std::string::npos;
        });
        if (rooms.empty()) throw engine::GameError("there are no such rooms: " + word);
    }
    return rooms;
}

// Errors in the log end it, as everywhere.
void Soak(Session& session, Arguments& words) {
    auto count = words.Number<std::int32_t>();
    auto rooms = ReadRooms(session, words);
    auto& random = *engine::Platform::Current().Random;
    Results byKind, byPlace, byWalls;
    for (std::size_t next = 0; count > 0; --count, ++next) {
        // The rooms are played in rounds, shuffled anew at the start of each. With 5 rooms and a
        // count of 12 that happens before the 1st, 6th and 11th, so no room repeats within a
        // round.
        next %= rooms.size();
        if (next == 0) random.Shuffle(rooms);
        const Room& room = rooms[next];
        const Played played = Play(session, room, Plays::OneRoom);
        std::printf("%s %d: %s in %s, %s after %.1f s, %.0f%% left\n", room.place.c_str(),
                    room.start.LevelIdx, room.kind.c_str(), played.walls.c_str(), played.won ? "won" : "lost",
                    played.seconds, 100 * played.health);
        // Shows each result at once, and keeps it if a later room throws.
        std::fflush(stdout);
        byKind[room.kind].push_back(played);
        byPlace[room.place + " " + room.kind].push_back(played);
        // Drops all up to the first slash. Without a slash, npos + 1 wraps to 0 and the whole name
        // stays.
        byWalls[played.walls.substr(played.walls.find('/') + 1)].push_back(played);
    }
    Report("kind", byKind);
    Report("place", byPlace);
    Report("walls", byWalls);
}

void PlayRuns(Session& session, Arguments& words) {
    const auto count = words.Number<std::int32_t>();
    auto rooms = ReadRooms(session, words);
    // A whole run begins at the first stage, so one entry for each place is enough. A word for a
    // kind therefore judges only that first stage.
    std::erase_if(rooms, [](const Room& room) { return room.start.LevelIdx > 0; });
    std::printf("%-18s %6s %9s %7s %12s\n", "place", "runs", "finished", "rooms", "minutes each");
    for (const Room& start : rooms) {
        float won = 0, stages = 0, seconds = 0;  // of all runs
        for (int i = 0; i < count; ++i) {
            const Played run = Play(session, start, Plays::WholeRun);
            std::printf("%s: %s in room %d after %.1f min, health never below %.0f%%%s\n",
                        start.place.c_str(), run.won ? "won" : "lost", run.stage, run.seconds / 60,
                        100 * run.lowest, run.falls.c_str());
            std::fflush(stdout);
            won += run.won ? 1 : 0;
            // Adds the index of the stage each run had reached, which is averaged below.
            stages += static_cast<float>(run.stage);
            seconds += run.seconds;
        }
        const auto runs = static_cast<float>(count);
        std::printf("%-18s %6d %8.0f%% %7.1f %12.1f\n", start.place.c_str(), count, 100 * won / runs,
                    stages / runs, seconds / 60 / runs);
        std::fflush(stdout);
    }
}

}  // namespace

// Both take the count first and leave the remaining words to ReadRooms.
std::vector<Command> SoakCommands() {
    return {{"runs", "COUNT [PLACE] [with WEAPON]",
             "the bot plays so many runs through each chapter and event; says how far it comes, and how long "
             "it takes",
             &PlayRuns},
            {"soak", "ROOMS [PLACE] [KIND] [with WEAPON]",
             "the bot plays random rooms; says which are won, and how long they take", &Soak}};
}
