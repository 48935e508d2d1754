#include "Unused.h"

#include <algorithm>
#include <filesystem>

#include "configuration/rules/CellText.h"
#include "configuration/rules/LogicalTable.h"
#include "configuration/rules/RowKey.h"

using configuration::RowKey;
using configuration::Sheet;

namespace {

// What may stay empty, and why.
struct Reason {
    std::string_view Sheet;
    std::string_view Names;  // abilities or columns
    std::string_view Why;
};

constexpr Reason Reasons[] = {
    {"Abilities", "DevilPenalty", "the devil takes it with each of his bargains"},
    {"Abilities", "L6, L7, L8, L9, L10", "no ability has so many levels"},
    {"Achievements", "Disabled, S8, S9, S10, S11, S12", "room for more"},
    {"ChestsProbabilities", "Legendary, Mythic", "only fusing makes them"},
    {"Heroes", "FreeOffer, ForcedFreeOffer, OfferType", "no hero is given away"},
    {"ProjectileBehaviours", "AngleStep", "nothing reads it"},
    {"PushNotifications", "SubTitle", "a title and a line are enough"},
    {"RaidRewards", "ArchetypeHard, ArchetypeNightmare", "Hard has rows of its own"},
    {"RaidRewards", "Gems, GoldenKey, ObsidianKey, Energy", "its links name all rewards"},
    {"Raids", "DropMultiplier", "what drops grows with the chapters, not with the player"},
    {"Raids", "SpecialScaleDebugIndex", "for trying out a chapter"},
    {"Raids",
     "ArchetypeNightmare, NightmareConditions, DropItemsNightmare, DropMaterialsNightmare, "
     "DropTabletsNightmare",
     "Nightmare isn't open"},
    {"ShopPotions", "CostInApp", "potions cost coins and gems"},
    {"WishRewards", "Offset", "all wishes come true at midnight"},
    {"WonderingSlots", "Cohort", "the peddler treats everybody alike"},
};

bool IsExcused(std::string_view sheet, std::string_view name) {
    return std::ranges::any_of(Reasons, [&](const Reason& reason) {
        return reason.Sheet == sheet &&
               std::ranges::any_of(configuration::Pieces(reason.Names, ", "),
                                   [&](auto excused) { return RowKey(excused) == RowKey(name); });
    });
}

bool SaysSomething(const std::string& cell) {
    const std::string text = RowKey(cell);
    return !text.empty() && text != "0" && text != "false";
}

// What stands in a column, from above to below.
std::vector<std::string> CellsOf(const Sheet& sheet, std::string_view column) {
    std::vector<std::string> cells;
    for (std::size_t i = 0; i < sheet.Columns.size(); ++i) {
        if (RowKey(sheet.Columns[i]) != RowKey(column)) continue;
        for (const Sheet::Row& row : sheet.Rows) cells.push_back(row.Cells[i]);
    }
    return cells;
}

using ColumnNames = std::initializer_list<std::pair<const char*, const char*>>;

// All names that stand in these columns.
std::set<std::string> NamesIn(const Content& content, ColumnNames columns) {
    std::set<std::string> names;
    for (const auto& [sheet, column] : columns) {
        for (const std::string& cell : CellsOf(content.Sheets.at(sheet), column)) {
            for (const auto name : configuration::Pieces(cell, ";|,:")) names.insert(RowKey(name));
        }
    }
    return names;
}

// The sheets of the rules that have rows of a known kind.
std::vector<std::pair<const Sheet*, const engine::RecordInfo*>> SheetsWithRows(const Content& content) {
    std::vector<std::pair<const Sheet*, const engine::RecordInfo*>> found;
    for (const auto& part : engine::TypeOf<configuration::LogicalTable>().As<engine::RecordInfo>().members) {
        for (const auto& table : part.type().As<engine::RecordInfo>().members) {
            const Sheet* sheet = table.note.empty() ? nullptr : content.Sheets.Find(std::string(table.note));
            if (!sheet || table.type().kind != engine::Kind::List) continue;
            found.emplace_back(sheet,
                               &table.type().As<engine::ListInfo>().element().As<engine::RecordInfo>());
        }
    }
    return found;
}

}  // namespace

std::vector<std::string> FindUnused(const Content& content) {
    std::vector<std::string> unused;
    const auto judge = [&](const std::string& sheet, std::string_view name, bool isUsed,
                           const char* advice = "") {
        if (!isUsed && !IsExcused(sheet, name)) unused.push_back(sheet + " " + std::string(name) + advice);
    };
    const auto brought = NamesIn(content, {{"Heroes", "Ability"},
                                           {"Heroes", "AvailableAbilities"},
                                           {"Items", "Abilities"},
                                           {"Potions", "Ability"},
                                           {"TalentDefinition", "Ability"}});
    for (const auto& ability : content.Rules.Abilities.Abilities) {
        judge("Abilities", ability.AbilityKey,
              !ability.Hidden() || brought.contains(RowKey(ability.AbilityKey)));
    }
    const auto met = NamesIn(content, {{"Levels", "Spawns"},
                                       {"Levels", "WaveSpawns"},
                                       {"Enemies", "SpawnAfterDeath"},
                                       {"Enemies", "SpawnAfterSuicide"},
                                       {"Enemies", "SpawnOnHP"},
                                       {"AttackPostEffects", "SpawnEnemy"}});
    for (const auto& [name, enemy] : content.Rules.Enemies.Enemies)
        judge("Enemies", name, met.contains(RowKey(name)),
              "; content/tables/chapters.py says who lives where");
    std::set<std::string> played;
    for (const std::string& room : CellsOf(content.Sheets.at("Levels"), "LevelObjectsConfig"))
        played.insert(room.substr(room.find('/') + 1));  // "frost/pond" is the pond of other tiles
    for (const std::string& room : content.Folder.List("layouts", ".txt")) {
        const auto name = std::filesystem::path(room).stem().string();
        judge("Room", name, played.contains(name),
              "; ROOMS in content/tables/chapters.py is how many are played of a tile set");
    }
    for (const auto& [sheet, row] : SheetsWithRows(content)) {
        for (const engine::Member& column : row->members) {
            if (column.note.empty())
                judge(sheet->Name, column.name,
                      std::ranges::any_of(CellsOf(*sheet, column.name), SaysSomething));
        }
    }
    return unused;
}

std::vector<std::string> FindRivals(const Content& content) {
    std::vector<std::string> rivals;
    const auto& offers = content.Rules.Shop.Offers;
    for (auto one = offers.begin(); one != offers.end(); ++one) {
        for (auto other = offers.begin(); other != one; ++other) {
            if (one->Group == other->Group && one->Cohort == other->Cohort)
                rivals.push_back(one->Name + " and " + other->Name + ", Group " + std::to_string(one->Group));
        }
    }
    return rivals;
}
