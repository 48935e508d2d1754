/*
 * A table of cell texts is run through the parser, each with the type its column would have, and
 * the outcome is compared as text. ReadAs turns both the verdict and the value into one string, so
 * a row can demand a clean reading, a guess or a refusal without code of its own. Two further
 * tests look at what rows can't show: that a huge cell is survived, and that the reflected types
 * of the game's tables are ones the parser knows.
 */
#include <gmock/gmock.h>

#include "configuration/rules/CellText.h"
#include "configuration/rules/LogicalTable.h"
#include "configuration/sheets/SheetValueParser.h"
#include "engine/core/Json.h"

using namespace configuration;

namespace {

// What a cell reads as, in JSON: "?" before it marks a guess, "-" an unreadable cell.
template <class T>
std::string ReadAs(const char* cell) {
    // Initialised, because a guess is printed as well: what the parser leaves alone then shows the
    // type's defaults instead of leftover memory.
    T value{};
    // The parser gets the type as a runtime description and the target as a bare address, so the
    // two must come from the same T.
    switch (SheetValueParser::Parse(cell, &value, engine::TypeOf<T>())) {
        case CellResult::Unreadable: return "-";
        case CellResult::Guessed: return "?" + engine::WriteJson(value);
        default: return engine::WriteJson(value);
    }
}

using Texts = std::vector<std::string>;
using Condition = RaidsTable::Raid::ModeCondition;
using Descriptions = std::vector<AbilitiesTable::Ability::ParameterDescription>;
using Gameplay = PromotionsTable::GameplayConditionDefinition;
using Step = AchievementsTable::EntryStep;

// Each row names its type through the instance of ReadAs it points to, which lets unrelated types
// share one table. A new syntax needs a row here for its good form, and one for each way it can go
// wrong.
const struct {
    std::string (*read)(const char* cell);
    // Commas group digits, so "1,000" is 1000 and the float "1,5" is 15, but a comma after the
    // decimal point spoils the number. 32-bit cells drop a fraction towards zero (-7.9 gives -7),
    // while 64-bit cells refuse one. 1735689599 guards precision: passed through a float it would
    // come back as 1735689600.
    const char* cell;
    // One bad number makes a whole list of numbers unreadable, whereas lists of pairs are guessed:
    // "Wolf, 2;bear,0;fox" keeps the wolf and loses the entries with a zero or missing count, and
    // "1,90;2" keeps its second element as zeros. Letter case matters too: "Raid_1:hard" yields
    // "raid_1", but "Raid_1" without a mode stays as written.
    const char* json;
} cells[] = {
    {ReadAs<std::string>, " as it is ", R"(" as it is ")"},
    {ReadAs<int32_t>, "7.9", "7"},
    {ReadAs<int32_t>, " -7.9 ", "-7"},
    {ReadAs<int32_t>, "1,000", "1000"},
    {ReadAs<int32_t>, "1e3", "1000"},
    {ReadAs<int32_t>, "", "0"},
    {ReadAs<int32_t>, "1735689599", "1735689599"},
    {ReadAs<int32_t>, "-2147483648", "-2147483648"},
    {ReadAs<int32_t>, "2147483648", "-"},
    {ReadAs<int32_t>, "1e300", "-"},
    {ReadAs<int32_t>, "abc", "-"},
    {ReadAs<int32_t>, "nan", "-"},
    {ReadAs<int64_t>, "+9000000000", "9000000000"},
    {ReadAs<int64_t>, "1.5", "-"},
    {ReadAs<float>, "1,5", "15"},
    {ReadAs<float>, "-.25", "-0.25"},
    {ReadAs<float>, "0.1,5", "-"},
    {ReadAs<float>, "inf", "-"},
    {ReadAs<float>, "--1", "-"},
    {ReadAs<float>, ".", "-"},
    {ReadAs<bool>, "TRUE", "true"},
    {ReadAs<bool>, "Истина", "true"},
    {ReadAs<bool>, "0", "false"},
    {ReadAs<bool>, " true", "?false"},
    {ReadAs<bool>, "yes", "?false"},
    {ReadAs<ItemRarity>, "perfectepic", R"("PerfectEpic")"},
    {ReadAs<ItemRarity>, "3", R"("Epic")"},
    {ReadAs<ItemRarity>, "Shiny", "-"},
    {ReadAs<AdditionalDamageTarget>, "flying, boss", R"("Flying, Boss")"},
    {ReadAs<IntegerInterval>, "3", R"({"_from":3,"_to":3,"From":3,"To":3})"},
    {ReadAs<FloatInterval>, "2:5.5:9", R"({"_from":2,"_to":5.5,"From":2,"To":5.5})"},
    {ReadAs<IntegerInterval>, "", R"({"_from":0,"_to":0,"From":0,"To":0})"},
    {ReadAs<IntegerInterval>, ":", "-"},
    {ReadAs<IntegerInterval>, "1:x", "-"},
    {ReadAs<StringsWithWeight>, "bite : 2.5;claw",
     R"({"Entries":[{"Value":"bite","Weight":2.5},{"Value":"claw","Weight":1}]})"},
    {ReadAs<StringsWithWeight>, "bite:x", R"(?{"Entries":[]})"},
    {ReadAs<DevilProbability>, "3:0.5", R"({"Hits":3,"Probability":0.5})"},
    {ReadAs<DevilProbability>, "often:0.5", "-"},
    {ReadAs<MaterialDropSettings>, "1:4, 2",
     R"({"EnemiesRange":{"_from":1,"_to":4,"From":1,"To":4},"CountRange":{"_from":2,"_to":2,"From":2,"To":2}})"},
    {ReadAs<MaterialDropSettings>, "1:4", "-"},
    {ReadAs<DebugItemConfig>, "bow:epic:5", R"({"Item":"bow","Rarity":"Epic","Level":5})"},
    {ReadAs<DebugItemConfig>, "bow", R"({"Item":"bow","Rarity":"Common","Level":1})"},
    {ReadAs<DebugItemConfig>, "bow:shiny", R"(?{"Item":"bow","Rarity":"Common","Level":1})"},
    {ReadAs<std::vector<int32_t>>, "1; 2;;3", "[1,2,3]"},
    {ReadAs<std::vector<int32_t>>, "1;x;3", "-"},
    {ReadAs<std::vector<int32_t>>, "", "[]"},
    {ReadAs<std::vector<Texts>>, "a;b|c", R"([["a","b"],["c"]])"},
    {ReadAs<std::vector<RaidsTable::Level::Spawn>>, "a; b|c", R"([{"Enemies":["a","b"]},{"Enemies":["c"]}])"},
    {ReadAs<Condition>, "Raid_1:hard", R"({"Raid":"raid_1","Mode":"Hard"})"},
    {ReadAs<Condition>, "Raid_1", R"({"Raid":"Raid_1","Mode":"Normal"})"},
    {ReadAs<Condition>, "Raid_1:brutal", R"(?{"Raid":"raid_1","Mode":"Normal"})"},
    {ReadAs<std::optional<Condition>>, "Raid_1", R"({"Raid":"Raid_1","Mode":"Normal"})"},
    {ReadAs<Descriptions>, "damage, {Value}%;speed",
     R"([{"Description":"damage","ValueTemplate":"{value}%"},{"Description":"speed","ValueTemplate":""}])"},
    {ReadAs<EnemiesTable::HeartsRewardSettings>, "0.5",
     R"({"Probability":0.5,"Count":{"_from":1,"_to":1,"From":1,"To":1}})"},
    {ReadAs<EnemiesTable::SpawnOnHPSettings>, "0.5;a,b", R"({"HP":0.5,"Spawns":["a","b"]})"},
    {ReadAs<EnemiesTable::SpawnOnHPSettings>, "0.5", R"({"HP":0.5,"Spawns":[]})"},
    {ReadAs<Gameplay>, "RaidCompleted( 3 , X )", R"({"Type":"RaidCompleted","Arguments":["3","x"]})"},
    {ReadAs<Gameplay>, "RaidCompleted()", "-"},
    {ReadAs<std::vector<RaidsTable::SpecialScaleParameters>>, "1,90;2",
     R"(?[{"Try":1,"Modifier":90},{"Try":0,"Modifier":0}])"},
    {ReadAs<std::vector<TavernTable::HideCost>>, "Wolf, 2;bear,0;fox", R"(?[{"Hide":"wolf","Count":2}])"},
    {ReadAs<Step>, "Kills", R"({"Parameter":"kills","Award":"hard_404","Description":""})"},
    {ReadAs<Step>, "10;hard_5;ach_x", R"({"Parameter":"10","Award":"hard_5","Description":"ach_x"})"},
    {ReadAs<engine::OrderedMap<std::string, int32_t>>, "1", "-"},
};

TEST(SheetValueParser, ReadsEachTypeByItsOwnSyntax) {
    // All rows fail on this same line, so the cell is printed to tell which one it was.
    for (const auto& [read, cell, json] : cells) EXPECT_EQ(read(cell), json) << cell;
}

TEST(SheetValueParser, SurvivesEndlessFlags) {
    std::string flags = "flying";
    // The cell grows to a million characters and half a million separators. A reader that called
    // itself once per flag would run out of stack here.
    for (int i = 0; i < 500'000; ++i) flags += ",2";
    // Names and numbers mix in one cell, and repeating a flag changes nothing: "flying" joined
    // with any number of 2s remains 3.
    EXPECT_EQ(SheetValueParser::Parse<AdditionalDamageTarget>(flags), AdditionalDamageTarget(3));
}

TEST(SheetValueParser, ReadsEveryMemberOfTheTables) {
    // Whoever adds a member of a new type must teach the parser its syntax.
    for (const auto& table : engine::TypeOf<LogicalTable>().As<engine::RecordInfo>().members) {
        // The walk goes down two levels: the members of LogicalTable are tables, and the members
        // of a table are its lists of rows.
        for (const auto& rows : table.type().As<engine::RecordInfo>().members) {
            // Members that aren't lists, or that carry no note, are passed over, so a list without
            // a note is not checked at all.
            if (rows.type().kind != engine::Kind::List || rows.note.empty()) continue;
            for (const auto& member :
                 rows.type().As<engine::ListInfo>().element().As<engine::RecordInfo>().members) {
                // The note and the member's name together point to the column whose type has no
                // syntax yet.
                EXPECT_TRUE(SheetValueParser::CanParse(member.type())) << rows.note << "." << member.name;
            }
        }
    }
}

}  // namespace
