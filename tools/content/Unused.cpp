#include "Unused.h"

#include <algorithm>

#include "configuration/parser/CellText.h"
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
    {"DailyPacks", "PackTitle", "all packs of a day have one title"},
    {"Enemies", "DirectionTelegraphWidth", "all lines are as wide as view.xml says"},
    {"Heroes",
     "FreeOffer, OfferDuration, OfferCooldown, OfferAvailableAfterRaid, OfferEnabled, OfferType, "
     "ForcedFreeOffer",
     "heroes are on offer as Promotions"},
    {"Items", "ArmorView", "heroes look like themselves, whatever they wear"},
    {"ProjectileBehaviours", "AngleStep", "nothing reads it"},
    {"Promotions", "CostSoft", "coins are what promotions sell"},
    {"PushNotifications", "SubTitle, Dialog, Offer", "a title and a line are enough"},
    {"RaidRewards", "ArchetypeHard, ArchetypeNightmare", "Hard has rows of its own"},
    {"RaidRewards", "Gems, GoldenKey, ObsidianKey, Energy", "its links name all rewards"},
    {"Raids", "DropMultiplier", "what drops grows with the chapters, not with the player"},
    {"Raids", "SpecialScaleDebugIndex", "for trying out a chapter"},
    {"Raids",
     "ArchetypeNightmare, NightmareConditions, DropItemsNightmare, DropMaterialsNightmare, "
     "DropTabletsNightmare",
     "Nightmare isn't open"},
    {"ShopPotions", "CostInApp", "potions cost coins and gems"},
    {"WishRewards", "Offset", "nothing reads it"},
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
template <class Visit>
void EachCell(const Sheet& sheet, std::string_view column, Visit visit) {
    for (std::size_t i = 0; i < sheet.Columns.size(); ++i) {
        if (RowKey(sheet.Columns[i]) != RowKey(column)) continue;
        for (const Sheet::Row& row : sheet.Rows) visit(row.Cells[i]);
    }
}

std::set<std::string> AbilitiesBrought(const Content& content) {
    constexpr std::pair<const char*, const char*> Bringers[] = {{"Heroes", "Ability"},
                                                                {"Heroes", "AvailableAbilities"},
                                                                {"Items", "Abilities"},
                                                                {"Potions", "Ability"},
                                                                {"TalentDefinition", "Ability"}};
    std::set<std::string> names;
    for (const auto& [sheet, column] : Bringers) {
        EachCell(content.Sheets.at(sheet), column, [&](const std::string& cell) {
            for (const auto name : configuration::Pieces(cell, ";")) names.insert(RowKey(name));
        });
    }
    return names;
}

void FindAbilities(const Content& content, std::vector<std::string>& unused) {
    const std::set<std::string> brought = AbilitiesBrought(content);
    for (const auto& ability : content.Rules.Abilities.Abilities) {
        if (ability.Hidden() && !brought.contains(RowKey(ability.AbilityKey)) &&
            !IsExcused("Abilities", ability.AbilityKey))
            unused.push_back("ability " + ability.AbilityKey);
    }
}

void FindColumns(const Sheet& sheet, const engine::RecordInfo& row, std::vector<std::string>& unused) {
    for (const engine::Member& member : row.members) {
        if (!member.note.empty() || IsExcused(sheet.Name, member.name)) continue;
        bool isUsed = false;
        EachCell(sheet, member.name, [&](const std::string& cell) { isUsed |= SaysSomething(cell); });
        if (!isUsed) unused.push_back(sheet.Name + " " + std::string(member.name));
    }
}

}  // namespace

std::vector<std::string> FindUnused(const Content& content) {
    std::vector<std::string> unused;
    FindAbilities(content, unused);
    for (const auto& part : engine::TypeOf<configuration::LogicalTable>().As<engine::RecordInfo>().members) {
        for (const auto& table : part.type().As<engine::RecordInfo>().members) {
            const Sheet* sheet = table.note.empty() ? nullptr : content.Sheets.Find(std::string(table.note));
            if (!sheet || table.type().kind != engine::Kind::List) continue;
            FindColumns(*sheet, table.type().As<engine::ListInfo>().element().As<engine::RecordInfo>(),
                        unused);
        }
    }
    return unused;
}
