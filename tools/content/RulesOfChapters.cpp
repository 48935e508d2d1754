/*
 * Checks that chapters and events can be played from start to end: their stages, levels, prizes
 * and trophies must fit together across several sheets. Check goes through all raids first and
 * then through the events, which are tied to raids by name. The Index of a raid tells its kind:
 * above 0 it is a chapter, below 0 an event. Need only reports and returns, so whatever a later
 * line reads must be guarded by itself.
 */
#include "RulesCheck.h"
#include "configuration/constants/Constants.h"
#include "configuration/rules/CellText.h"
#include "configuration/rules/RowKey.h"

using namespace configuration;

namespace {

constexpr int32_t PlacesForEnemies = 8;  // in every room
// The events take the numbers from here on without gaps, in the order that CheckEvents walks
// through.
constexpr int32_t FirstEvent = 301;      // above all chapters in HidesDrop

// The base is private, so the outside sees just the constructor and Check.
class ChaptersCheck final : RulesCheck {
public:
    using RulesCheck::RulesCheck;

    void Check() {
        CheckRaids();
        CheckEvents();
    }

private:
    void CheckRaids() {
        const auto& raids = _rules.Raids.Raids;
        // The test for an empty list comes first, as raids[0] may only be read if there is one.
        // "tutor" may stand anywhere in the name.
        Need(!raids.empty() && raids[0].Name.find("tutor") != std::string::npos, "Raids", "", "",
             "must begin with a tutorial");
        Need(Count(raids, [](const auto& raid) { return raid.Index > 0; }) >= 4, "Raids", "", "",
             "has fewer than 4 chapters");
        Need(Count(raids, [](const auto& raid) { return raid.HardConditions.has_value(); }) > 0, "Raids", "",
             "HardConditions", "never open the hard mode");
        // Stages are checked for every raid, the tutorial and the events included. What follows
        // them holds for chapters only.
        for (const auto& raid : raids) {
            CheckStages(raid, raid.StagesNormal, "Normal");
            CheckStages(raid, raid.StagesHard, "Hard");
            if (raid.Index < 1) continue;
            Need(raid.EnergyRequired > 0, "Raids", raid.Name, "EnergyRequired", "is not above 0");
            // The chapter is given as the column, because the rows of RaidsDrop are items and its
            // headings are raids.
            Need(_rules.Raids.RaidsDrop.contains(raid.Name), "RaidsDrop", "", raid.Name, "is missing");
            Need(_rules.Raids.Rewards.contains(raid.Archetype), "Raids", raid.Name, "Archetype",
                 "has no rewards");
            Need(_rules.Raids.Rewards.contains(raid.ArchetypeHard), "Raids", raid.Name, "ArchetypeHard",
                 "has no rewards");
            // Each chapter needs two numbers in HidesDrop, Index + 1 and the one 100 above it: the
            // chapter with Index 1 needs 2 and 102. Up to Index 199 both stay below the numbers of
            // the events.
            Need(Count(_rules.Enemies.HidesDrop,
                       [&](const auto& drop) { return drop.Raid == raid.Index + 1; }) > 0,
                 "HidesDrop", "", "Raid", "lacks " + std::to_string(raid.Index + 1));
            Need(Count(_rules.Enemies.HidesDrop,
                       [&](const auto& drop) { return drop.Raid == raid.Index + 101; }) > 0,
                 "HidesDrop", "", "Raid", "lacks " + std::to_string(raid.Index + 101));
        }
        for (const auto& [name, level] : _rules.Raids.Levels) CheckLevel(name, level);
    }

    // Called once for each difficulty of a raid, whose name must match the Difficulty in
    // RaidRouletteRewards.
    void CheckStages(const RaidsConfiguration::Raid& raid, const std::vector<RaidsTable::Stage>& stages,
                     const std::string& difficulty) {
        // An empty list fails too, since it counts 0.
        Need(Count(stages, [](const auto& stage) { return stage.Type != "starting"; }) > 0, "RaidStages", "",
             "Raid", raid.Name + " has no stage to play");
        for (const auto& stage : stages) {
            // Quiet stages are those without a fight.
            const bool quiet =
                Constants::Level::IsAngel(stage.Type) || Constants::Level::IsStarting(stage.Type);
            // An empty type is an ordinary fight, so it is allowed beside boss.
            Need(quiet || stage.Type.empty() || Constants::Level::IsBoss(stage.Type), "RaidStages",
                 stage.Name, "Type",
                 "\"" + stage.Type + "\" is none; allowed: starting, angel, boss or nothing");
            Need(!stage.Levels.empty(), "RaidStages", stage.Name, "Levels", "is empty");
            if (raid.Index != 0) {
                // Both values must be 0 in a quiet stage and neither may be 0 in a fight: a boss
                // with a Score of 50 but no Experience is a fault. The raid with Index 0 is
                // exempt.
                Need(quiet == (stage.Score == 0) && quiet == (stage.Experience == 0), "RaidStages",
                     stage.Name, "Score", "and Experience belong to the fights, and only to them");
            }
            const bool eventHard = raid.Index < 0 && difficulty == "Hard";  // events know only Normal
            const bool hasPrizes = Count(_rules.RaidRouletteReward.RaidRouletteReward, [&](const auto& row) {
                return row.second.RaidName == raid.Name && row.second.Difficulty == difficulty;
            });
            // Prizes are needed only where the roulette can appear at all, that is with a chance
            // other than 0.
            Need(stage.RouletteChance == 0 || hasPrizes || eventHard, "RaidRouletteRewards", raid.Name,
                 "Difficulty", "lacks " + difficulty);
        }
    }

    void CheckLevel(const std::string& name, const RaidsTable::Level& level) {
        // Both columns hold groups of enemies. Each group is held against the places by itself, so
        // two groups of 8 are fine and one of 9 is not.
        const auto check = [&](const auto& groups, const char* column) {
            for (const auto& group : groups) {
                Need(static_cast<int32_t>(group.Enemies.size()) <= PlacesForEnemies, "Levels", name, column,
                     "has more enemies than places; allowed: " + std::to_string(PlacesForEnemies));
            }
        };
        check(level.Spawns, "Spawns");
        check(level.WaveSpawns, "WaveSpawns");
    }

    void CheckEvents() {
        // Raids and the trophies in HidesDrop are made from one list, in its order.
        int32_t next = FirstEvent;
        // The number expected rises with each event found, even after a fault. If the first has
        // 305 instead of 301, the second must still have 302, so one wrong number doesn't make the
        // others wrong.
        for (const auto& [raidName, raid] : _rules.Raids.RaidsLookup) {
            for (const auto& [name, event] : _rules.EventsRework.EventsRework) {
                if (RowKey(event.Raid) != raidName) continue;
                Need(event.AnalyticsIndex == next, "EventsRework", name, "AnalyticsIndex",
                     "doesn't follow the order of EVENTS; allowed: " + std::to_string(next));
                ++next;
            }
        }
        for (const auto& [name, event] : _rules.EventsRework.EventsRework) {
            Need(event.TimestampStartOffset > event.DurationSec && event.DurationSec > 1, "EventsRework",
                 name, "TimestampStartOffset", "must be longer than DurationSec");
            Need(event.RandomLevelsPerTileset >= 1, "EventsRework", name, "RandomLevelsPerTileset",
                 "is below 1");
            Need(Count(_rules.Enemies.HidesDrop,
                       [&, &event = event](const auto& drop) { return drop.Raid == event.AnalyticsIndex; }) >
                     0,
                 "HidesDrop", "", "Raid", "lacks " + std::to_string(event.AnalyticsIndex));
            const auto tileSets = AllPieces(event.Tilesets, ',').size();
            Need(tileSets >= 3, "EventsRework", name, "Tilesets", "are fewer than 3");
            const auto* raid = _rules.Raids.RaidsLookup.Find(event.Raid);
            const EventsReworkTable::EventsReworkStages* stages = nullptr;
            // If several rows belong to the event, the first one counts.
            for (const auto& [rowName, row] : _rules.EventsRework.EventsReworkStages) {
                if (row.EventId == name && !stages) stages = &row;
            }
            Need(stages != nullptr, "EventsReworkStages", "", "EventId", "lacks " + name);
            // The rest reads the stages and the raid and divides by RandomLevelsPerTileset, so it
            // must stop here without them or with a divisor below 1.
            if (!stages || !raid || event.RandomLevelsPerTileset < 1) continue;
            for (const auto& stage : (*raid)->StagesNormal) {
                // With 3 tile sets and 2 stages in each, every stage must list exactly 6 levels.
                Need(stage.Levels.size() == tileSets * static_cast<std::size_t>(stages->StagesInTileSet),
                     "RaidStages", stage.Name, "Levels", "must be StagesInTileSet for each tile set");
            }
            const auto groups = AllPieces(stages->Rewards, '|');
            // All stages but one are shared out in turns of RandomLevelsPerTileset, rounded up.
            // For 11 stages and 3 per turn, (11 + 3 - 2) / 3 gives 4 turns: three full ones and
            // one with the last stage.
            const auto blocks =
                ((*raid)->StagesNormal.size() + static_cast<std::size_t>(event.RandomLevelsPerTileset) - 2) /
                static_cast<std::size_t>(event.RandomLevelsPerTileset);
            Need(groups.size() >= blocks, "EventsReworkStages", stages->Name, "Rewards",
                 "has fewer groups than the event has turns: " + std::to_string(blocks));
            // "|" parts the groups and "," the rewards within one, so "a,b,c|d,e,f" has two groups
            // of 3.
            for (const auto group : groups) {
                Need(AllPieces(group, ',').size() >= 3, "EventsReworkStages", stages->Name, "Rewards",
                     "has a group of fewer than 3");
            }
        }
    }
};

}  // namespace

void CheckChapters(Content& content) { ChaptersCheck(content).Check(); }
