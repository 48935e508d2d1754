/*
 * Follows the game's rules from CSV text to the finished configuration and through JSON. Read
 * turns sheets into tables and a list of faults, the builders make rules and shop data from the
 * tables, and the document tests write and reread the result. SmallRules supplies the rows that
 * most of the rule tests share, so one changed cell can move numbers in several of them. The last
 * tests check how faults in sheets are worded and which tables the builder refuses.
 */
#include <gmock/gmock.h>

#include <cstring>

#include "configuration/builders/LogicalConfigurationBuilder.h"
#include "configuration/builders/ShopConfigurationBuilder.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/sheets/ConfigurationEnricherService.h"
#include "engine/core/GameError.h"
#include "engine/core/Json.h"

using namespace configuration;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Tables as read, before any builder has seen them, next to the faults found on the way.
struct Rules {
    LogicalTable tables;
    std::vector<std::string> faults;
};

// Fills the tables from a few sheets; the missing ones are no fault here.
Rules Read(std::initializer_list<std::pair<const char*, const char*>> texts) {
    Sheets sheets;
    std::vector<SheetFault> faults;
    // Faults in a sheet's form are gathered here; those about what its cells mean come from the
    // enricher and are added behind them.
    for (const auto& [name, text] : texts) sheets.Add(name, Sheet::Read(name, text, faults));
    Rules rules;
    auto more = ConfigurationEnricherService(sheets).Enrich(rules.tables);
    faults.insert(faults.end(), more.begin(), more.end());
    for (const auto& fault : faults) {
        // Compares the exact wording. If that text changes, each sheet a test leaves out turns up
        // as a fault.
        if (fault.Text != "is missing") rules.faults.push_back(fault.ToText());
    }
    return rules;
}

// Keeps the map's own order, so comparing the result checks the order of entries as well as their
// names.
template <class Map>
std::vector<std::string> Keys(const Map& map) {
    std::vector<std::string> keys;
    for (const auto& [key, value] : map) keys.push_back(engine::ToText(key));
    return keys;
}

// The rows hold the odd cases the tests look for: empty cells, repeated names, mixed case, stray
// spaces and links to stages that don't exist. Two of the repeats are reported as faults, so a
// caller that wants none can't use these tables as they are.
Rules SmallRules() {
    return Read({
        {"Constants",
         "key,value,# why\nplayerspeed,6.5,quick\nSilverChestRarityWeight,1;2\nDebugWeapon,bow:rare:3\n"},
        {"Heroes", "name,Attack\ntilly,30\n"},
        {"LevelExp", "level,Experience,Rewards\n1,0,\n2,100,hard_5\n"},
        {"Abilities",
         "id,Type,L1,L2,L3,L4,L6,WeightStart,Excludes\n"
         "ForwardShot,major,damage:0.75,damage:0.5,damage:0.3,,damage:0.1,2,sideshots;backshot\n"
         "Blaze,,,x,,,,,\n"},
        {"Enemies",
         "name,Attack,AttackDamage,HeartsReward,Tags\n"
         "wolf,bite:2;claw,1:2;3,0.1;1:3,Ground;Melee\nwolf,other,,,\nbat,,,,\n"},
        {"HidesDrop", "row,Raid,Enemy,Hide\n1,0,wolf,fur\n1,0,wolf,fur\n"},
        {"Items",
         "name,Type,MainStatValue,MainStatIncrease,Abilities,AbilitiesUnlock\n"
         "bow,Weapon,10;20,1,Fire;Ice;Bolt,0;2\n"},
        {"ItemUpgrades", "row,To,Soft,Rarity\na,10,5,Common\nb,20,9,Common\nc,20,1,Rare\n"},
        {"Raids",
         "name,StagesNormal,StagesHard,Debug,MaximumLevel,AbilityRerollPriceForLevels\n"
         "Forest,,forest_hard,,0,\"1:10, 2:20,,3:30,1:99\"\n"
         "Lost,nowhere,forest,,,\n"
         "Test,forest,,true,12,\n"
         "Cave,forest,gone,,,\n"},
        {"RaidStages", "name,Raid,Levels\nf1,forest,a;b\nf2, Forest ,c\nh1,forest_hard,d\nfree,,e\n"},
        {"Levels", "name,Spawns,WaveSpawnCooldown\na,wolf;_|bat,\n"},
        {"RaidRewards", "row,Archetype,Stage,LinkToReward1\n1,easy,3,c\n2,easy,1,a\n3,easy,2,b\n"},
        {"RaidsDrop", "item,forest,Cave\nbow,2.5,\nbow,9,9\n"},
        {"Cohorts", "raid,0,100,500,-5\n1,1,2,x,3\nfirst,1,1,1,1\n01,9,9,9,9\n2,,,,\n"},
        {"InAppsByCohorts", "product,1,2,abc\n Starter_Pack ,Pack_A,pack_b,pack_c\n"},
        {"ChestsProbabilities",
         "row,Chest,Tries,Common,Mythic\n1,Silver,1,60,1\n2,Golden,1,,\n3,Silver,5,50,2\n"},
        {"InnkeeperOrders", "id,Raid,Cost\na,2,\"fur,3\"\nb,1,\nc,2,\n"},
        {"Leaderboards", "id,Type\nsilver,Raids\ninn,Tavern\n"},
        {"LeaderboardBots", "id,Type,League\n1,Raids,gold\n2,Raids,silver\n3,Raids,gold\n4,Tavern,gold\n"},
        {"Achievements", "id,Type,Ordering,S1,S3\nkills,KilledMobs,7,10;hard_5;first,x\n"},
        {"TalentDefinition", "talent,Tier\npower_1,first\n"},
        {"WonderingSlots",
         "name,FuseRaritySettings,FuseItemTypePriority\n"
         "s1,Rare:0.5:10:20|Epic:0.25:30|Epic:x:30:40,\"Ring,,Pet,ring\"\ns2,,\n"},
        {"DailyPacks", "name,Type,TierName\nd1,daily,A\nw1,weekly,A\nd2,daily,A\n"},
        {"DailyPacksNew", "name,PackName,Ladder\np1,x, FIRST \np2,x,second\np3,y,first\n"},
        {"Ladders", "name,Duration\nFirst,3\nempty,3\n"},
        {"AbilitiesPresets", "name,PresetName,Ability,Level\na1,A,blaze,1\nb1,B,blaze,1\na2,A,blaze,2\n"},
    });
}

}  // namespace

TEST(Rules, AreBuiltFromSheets) {
    const auto [tables, faults] = SmallRules();
    // Lines are counted with the heading as 1. The repeated rows of HidesDrop are no fault, and
    // both are kept.
    EXPECT_THAT(faults, ElementsAre("Enemies.csv:3: wolf: stands here a second time",
                                    "RaidsDrop.csv:3: bow: stands here a second time"));
    const LogicalConfiguration rules = LogicalConfigurationBuilder::Build(tables);

    // The sheet spells it in lower case; constants are matched whatever the case. The bullet
    // height below isn't in the sheet and keeps its default.
    EXPECT_EQ(rules.Constants.PlayerSpeed, 6.5f);
    EXPECT_EQ(rules.Constants.PlayerBulletHeight, 1.2f);
    EXPECT_THAT(rules.Constants.SilverChestRarityWeight, ElementsAre(1, 2));
    EXPECT_EQ(rules.Constants.DebugWeapon->Level, 3);
    // Index 1 is the row of level 2.
    EXPECT_EQ(rules.Constants.PlayerLevels[1].Experience, 100);

    const auto& shot = *rules.Abilities.AbilitiesLookup.at("forwardshot");
    EXPECT_EQ(shot.Rarity, AbilitiesConfiguration::Ability::Type::Major);
    // Levels count up to the first gap: L1 to L3 are filled and L4 is empty, so the value in L6
    // doesn't raise it to more.
    EXPECT_EQ(shot.MaximumLevel(), 3);
    EXPECT_FALSE(shot.Hidden());
    // Its row gives no type, no first level and no starting weight.
    EXPECT_TRUE(rules.Abilities.AbilitiesLookup.at("blaze")->Hidden());
    // Grouped by PresetName in sheet order: a1 and a2 end up side by side although b1 stands
    // between them.
    EXPECT_EQ(rules.AbilitiesPresets.AbilitiesPresetsLookup.at("A")[1]->Name, "a2");

    EXPECT_THAT(Keys(rules.Enemies.Enemies), ElementsAre("wolf", "bat"));
    // From "bite:2" in the first wolf row; the second one, with the attack "other", changes
    // nothing.
    EXPECT_EQ(rules.Enemies.Enemies.at("wolf").Attack.Entries[0].Weight, 2);
    EXPECT_EQ(rules.Enemies.Enemies.at("wolf").InitialHP, 500);
    // An empty cell stays unset instead of becoming a range of zeros.
    EXPECT_FALSE(rules.Enemies.Enemies.at("bat").HeartsReward);
    EXPECT_EQ(rules.Enemies.HidesDrop.size(), 2u);
    // There is no count column, so one hide is assumed.
    EXPECT_EQ(rules.Enemies.HidesDrop[0].Count, (IntegerInterval{1, 1}));

    // Raids are listed in the order the orders first mention them: a names raid 2 before b names
    // raid 1. Order c then joins a.
    EXPECT_THAT(Keys(rules.Tavern.InnkeeperOrders), ElementsAre("2", "1"));
    EXPECT_EQ(rules.Tavern.InnkeeperOrders.at(2)[1].Id, "c");
    EXPECT_THAT(Keys(rules.Leaderboards.RaidBots), ElementsAre("gold", "silver"));
    EXPECT_EQ(rules.Leaderboards.Tavern.size(), 1u);
    EXPECT_EQ(rules.Leaderboards.TavernBots.at("gold").size(), 1u);
    const auto& achievement = rules.Achievements.Entries.at(0);
    EXPECT_EQ(achievement.Ordering, 7);
    EXPECT_EQ(achievement.Steps.at(0).Parameter.IntegerValue(), 10);
    // There is no S2 column, so the second step comes from S3. Its "x" is no number and reads as
    // -1.
    EXPECT_EQ(achievement.Steps.at(1).Parameter.IntegerValue(), -1);
    EXPECT_EQ(rules.Talents.Definitions[0].Talent, Talent::Power_1);
    EXPECT_TRUE(rules.Talents.Definitions[0].Valid);
}

TEST(Rules, NumberTheRaidsThatHaveStages) {
    // The tables are a temporary that is gone after this statement, so the rules must own whatever
    // they keep.
    const LogicalConfiguration rules = LogicalConfigurationBuilder::Build(SmallRules().tables);
    std::vector<std::string> raids;
    for (const auto& raid : rules.Raids.Raids) {
        raids.push_back(raid.Name + " " + std::to_string(raid.Index) + ": " +
                        std::to_string(raid.StagesNormal.size()) + ", " +
                        std::to_string(raid.StagesHard.size()));
    }
    // "Lost" is dropped because its normal stages don't exist. "Test" is a debug raid, gets -1 and
    // uses up no number, so "cave" follows with 1. Where hard stages are missing or unknown the
    // normal ones stand in, hence 2 and 2. The stage f2 still counts for forest, whatever its
    // spaces and capital.
    EXPECT_THAT(raids, ElementsAre("forest 0: 2, 1", "test -1: 2, 2", "cave 1: 2, 2"));

    const auto& forest = *rules.Raids.RaidsLookup.at("forest");
    // A maximum of 0 means no limit.
    EXPECT_EQ(forest.MaximumLevel, INT32_MAX);
    EXPECT_EQ(rules.Raids.RaidsLookup.at("test")->MaximumLevel, 12);
    // The empty piece is skipped, and the first price for level 1 holds against the later 99.
    EXPECT_EQ(engine::WriteJson(forest.GemsPriceForRerollAbility), R"({"1":10,"2":20,"3":30})");
    EXPECT_EQ(rules.Raids.Levels.at("a").WaveSpawnCooldown, 3);
    // A bar parts the waves and a semicolon the enemies within one, so "wolf;_|bat" has two in its
    // first wave.
    EXPECT_EQ(rules.Raids.Levels.at("a").Spawns[0].Enemies[1], "_");
    // An empty cell becomes 0. The second bow row, already reported as a fault, doesn't overwrite
    // the first.
    EXPECT_EQ(engine::WriteJson(rules.Raids.RaidsDrop), R"({"forest":{"bow":2.5},"cave":{"bow":0}})");
    std::vector<int32_t> stages;
    for (const auto& reward : rules.Raids.Rewards.at("easy").Rewards) stages.push_back(reward.Stage);
    // Sorted by stage, though the sheet lists 3, 1, 2.
    EXPECT_THAT(stages, ElementsAre(1, 2, 3));
}

TEST(Rules, WorkOutItemsByRarityAndLevel) {
    const LogicalConfiguration rules = LogicalConfigurationBuilder::Build(SmallRules().tables);
    const auto& bow = rules.Items.Items.at("bow");
    ASSERT_EQ(bow.CharacteristicValue.size(), 7u);
    for (const auto& [rarity, values] : bow.CharacteristicValue) {
        ASSERT_EQ(values.size(), 70u);
        // Index 69 adds 69 increases of 1 to the base: 10 + 69 = 79 for Common. The sheet's second
        // base is 20, and rarities beyond the list keep it: 20 + 69 = 89.
        EXPECT_EQ(values[69], rarity == ItemRarity::Common ? 79 : 89);
    }
    // Unlocks are 0 and 2, which puts fire at Common and ice at Rare. Bolt has no unlock of its
    // own and takes the last one given.
    EXPECT_EQ(engine::WriteJson(bow.Abilities),
              R"({"Common":["fire"],"Great":[],"Rare":["ice","bolt"],"Epic":[],)"
              R"("PerfectEpic":[],"Legendary":[],"Mythic":[]})");
    EXPECT_EQ(rules.Items.GetMaxLevelForRarity(ItemRarity::Common), 20);
    // The only Rare upgrade also leads to level 20, which a Common row holds already, so nothing
    // is left for Rare.
    EXPECT_THROW(rules.Items.GetMaxLevelForRarity(ItemRarity::Rare), engine::GameError);
}

TEST(Rules, BindTheShopToCohorts) {
    const ShopConfiguration shop = ShopConfigurationBuilder::Build(SmallRules().tables.Shop);
    // Column 500 is lost to its "x" and column -5 to its negative heading. The row "first" is no
    // raid, "01" repeats raid 1 and is ignored, and raid 2 stays with an empty list.
    EXPECT_EQ(engine::WriteJson(shop.Cohorts),
              R"({"1":[{"Spend":0,"Cohort":1},{"Spend":100,"Cohort":2}],"2":[]})");
    // Names are trimmed and put in lower case. The column "abc" is no cohort number and is left
    // out.
    EXPECT_EQ(engine::WriteJson(shop.InAppsByCohort),
              R"({"starter_pack":[{"Cohort":1,"InApp":"pack_a"},{"Cohort":2,"InApp":"pack_b"}]})");
    EXPECT_THAT(Keys(shop.ChestsProbabilities), ElementsAre("Silver", "Golden"));
    // One place for each rarity, with 0 where the sheet has no column. Silver's second entry is
    // row 3, as row 2 belongs to Golden.
    EXPECT_THAT(shop.ChestsProbabilities.at(Chest::Silver)[1].Probabilities,
                ElementsAre(50, 0, 0, 0, 0, 0, 2));

    ShopTable::ChestsDropEntry drop;
    // Setting R5 closes number 5 and none of the others tried here, 12 and -1 included.
    drop.R5 = 1;
    EXPECT_TRUE(drop.Available(4));
    EXPECT_FALSE(drop.Available(5));
    EXPECT_TRUE(drop.Available(12));
    EXPECT_TRUE(drop.Available(-1));
}

TEST(Rules, SurviveTheirDocument) {
    const LogicalConfiguration rules = LogicalConfigurationBuilder::Build(SmallRules().tables);
    const std::string text = engine::WriteJson(rules);
    const auto read = engine::ReadJson<LogicalConfiguration>(text);
    EXPECT_EQ(read, rules);
    // Writing it again must give the same text, so the order of entries has to survive as well.
    EXPECT_EQ(engine::WriteJson(read), text);

    // Lookups are not written but made again, each over the rows that were read.
    EXPECT_EQ(Keys(read.Abilities.AbilitiesLookup), Keys(rules.Abilities.AbilitiesLookup));
    // Compares addresses: a lookup still pointing at the rows of another object would hold equal
    // values and yet dangle once that object is gone.
    EXPECT_EQ(read.Raids.RaidsLookup.at("forest"), &read.Raids.Raids[0]);
    EXPECT_EQ(read.DailyPacks.DailyPacksTiersLookup.at("A")[1], read.DailyPacks.DailyPacks.Find("d2"));
    EXPECT_THAT(Keys(read.DailyPacks.WeeklyPacksTiersLookup), ElementsAre("A"));
    // p1 names its ladder as " FIRST " and p3 as "first"; both belong to the same one.
    EXPECT_EQ(read.DailyPacksNew.LadderLookup.at("first")[1]->Name, "p3");
    // A ladder without packs still gets an entry, so looking it up doesn't throw.
    EXPECT_THAT(read.DailyPacksNew.LadderLookup.at("empty"), IsEmpty());
    const auto& fuse = read.WanderingVendor.FuseSettingsLookup.at("s1");
    EXPECT_THAT(Keys(fuse), ElementsAre("Rare", "Epic"));
    // "Epic:0.25:30" lacks a part and is skipped. The next Epic entry is complete, but its "x"
    // reads as 0.
    EXPECT_EQ(fuse.at(ItemRarity::Epic).Propability, 0);
    // The empty piece and the second ring are dropped. Weapon isn't named in the cell and comes
    // last.
    EXPECT_THAT(read.WanderingVendor.ItemTypeFusePriority.at("s1"),
                ElementsAre(ItemType::Ring, ItemType::Pet, ItemType::Weapon));
}

// Names match in any case, unknown ones are passed over and absent values keep their defaults. The
// sections after Items are there because a document without them is refused.
TEST(Rules, ReadDocumentsWithGapsAndOtherLetters) {
    const auto rules = engine::ReadJson<LogicalConfiguration>(
        R"({"constants":{"playerspeed":4,"unknown":{"a":[1]},"PlayerLevels":[{}]},"Heroes":{"Heroes":{"a":{}}},
            "Abilities":{"Abilities":[{"AbilityKey":" Blaze"},{"AbilityKey":"blaze"}],"AbilitiesLookup":{"x":1}},
            "Raids":{"Raids":[{"Name":"A","MaximumLevel":0,"StagesNormal":[{"Name":"s"}],"DropItems":null}]},
            "Items":{"Upgrades":{"15":{"To":15,"Rarity":3}}},"AbilitiesPresets":{"AbilitiesPresets":{}},
            "DailyPacks":{"dailypacks":{}},"DailyPacksNew":{"Ladders":{},"DailyPacksNew":{}},
            "WanderingVendor":{"Slots":{}}})");
    EXPECT_EQ(rules.Constants.PlayerSpeed, 4);
    EXPECT_EQ(rules.Constants.TutorialRaid, "Tutor");
    // " Blaze" and "blaze" are the same key once trimmed and put in lower case. The lookup written
    // in the document is ignored.
    EXPECT_EQ(rules.Abilities.AbilitiesLookup.size(), 1u);
    EXPECT_EQ(rules.Raids.Raids[0].MaximumLevel, INT32_MAX);
    EXPECT_EQ(rules.Raids.Raids[0].StagesNormal[0].CompletePlayers, 90);
    // An enum may come as its number: 3 is Epic, counted from Common as 0.
    EXPECT_EQ(rules.Items.Upgrades.at(15).Rarity, ItemRarity::Epic);
}

TEST(Rules, RefuseDocumentsThatCantBePlayed) {
    // The least that can be read: the cases below add a section to it or take one away, so it must
    // itself stay valid.
    const std::string playable =
        R"("Abilities":{"Abilities":[{"AbilityKey":"a"}]},"Raids":{"Raids":[{"Name":"a"}]},)"
        R"("Heroes":{"Heroes":{"a":{"Name":"a"}}},"Constants":{"PlayerLevels":[{"Experience":0}]},)"
        R"("AbilitiesPresets":{"AbilitiesPresets":{}},"DailyPacks":{"DailyPacks":{}},)"
        R"("DailyPacksNew":{"DailyPacksNew":{},"Ladders":{}},"WanderingVendor":{"Slots":{}})";
    // Shows that the base text is accepted; without this the refusals below would prove nothing.
    EXPECT_NO_THROW(engine::ReadJson<LogicalConfiguration>("{" + playable + "}"));
    // The longer cases name a section a second time, and its faulty content must still be noticed:
    // an ability without a key, a daily pack without type and tier, a pack without a ladder, and a
    // rarity set twice for one slot.
    const std::string unplayable[] = {
        std::string("{}"),
        std::string(R"({"Abilities":{"Abilities":[{"AbilityKey":"a"}]}})"),
        "{" + playable + R"(,"Abilities":{"Abilities":[{"Icon":"a"}]}})",
        "{" + playable + R"(,"DailyPacks":{"DailyPacks":{"a":{"Name":"a"}}}})",
        "{" + playable +
            R"(,"DailyPacksNew":{"DailyPacksNew":{"a":{"PackName":"a"}},"Ladders":{"b":{"Name":"b"}}}})",
        "{" + playable +
            R"(,"WanderingVendor":{"Slots":{"s":{"Name":"s","FuseRaritySettings":"Rare:1:1:1|Rare:1:1:1"}}}})",
    };
    for (const std::string& text : unplayable) {
        EXPECT_THROW(engine::ReadJson<LogicalConfiguration>(text), engine::GameError) << text;
    }
    // An empty section is a choice, a missing one a broken document.
    for (const char* section : {R"("AbilitiesPresets":{"AbilitiesPresets":{}},)", R"("AbilitiesPresets":{})",
                                R"("DailyPacks":{}})", R"("DailyPacksNew":{},)", R"(,"Ladders":{})",
                                R"("Slots":{})", R"(,"WanderingVendor":{"Slots":{}})"}) {
        std::string text = "{" + playable + "}";
        const auto at = text.find(section);
        // If playable is reworded and a section isn't found, this names it; erase would otherwise
        // throw std::out_of_range at npos.
        ASSERT_NE(at, std::string::npos) << section;
        text.erase(at, std::strlen(section));
        EXPECT_THROW(engine::ReadJson<LogicalConfiguration>(text), engine::GameError) << text;
    }
}

TEST(Sheets, NameThePlaceOfEachFault) {
    const struct {
        const char* sheet;
        const char* text;
        const char* fault;
    } cases[] = {
        {"Enemies", "name,InitialHP\n\nwolf,many\n",
         R"(Enemies.csv:3: wolf, InitialHP: "many" stands here; allowed: a whole number)"},
        {"Enemies", "name,Type\nwolf,Soft\n",
         R"(Enemies.csv:2: wolf, Type: "Soft" stands here; allowed: one of Solid, Melee, Ghost, Flying, Hollow)"},
        {"Pets", "name,Vieww\nowl,owl\n",
         "Pets.csv:1: Vieww: is no column of this sheet; allowed: View, MovementSpeed, AngularSpeed, "
         "AttacksPerPhase, AttackDuration, ProjectileBehaviour, ProjectileView, AttackPostEffect"},
        {"Pets", "name,View\n,owl\n", "Pets.csv:2: can't be a row's name; allowed: a text"},
        {"Pets", "name,View\nowl,owl,2\n",
         "Pets.csv:2: owl: 3 cells stand here; allowed: 2, one per heading"},
        {"Constants", "key,value\nplayerspeeed,1\n", "Constants.csv:2: playerspeeed: is no constant"},
        {"TalentDefinition", "talent,Tier\nlaziness,1\n",
         "TalentDefinition.csv:2: laziness: can't be a row's name"},
    };
    for (const auto& c : cases) {
        // Exactly one fault may come of each text. Only a part of its wording has to match, so the
        // message may go on after it.
        EXPECT_THAT(Read({{c.sheet, c.text}}).faults, ElementsAre(HasSubstr(c.fault))) << c.text;
    }
    // These pass through Read, and it is Build that has to refuse them: a price without its level,
    // a drop chance that is no number and an item with nothing but a name.
    for (const auto& [sheet, text] :
         {std::pair("Raids", "name,AbilityRerollPriceForLevels\na,5\n"),
          std::pair("RaidsDrop", "item,a\nbow,often\n"), std::pair("Items", "name\nbow\n")}) {
        EXPECT_THROW(LogicalConfigurationBuilder::Build(Read({{sheet, text}}).tables), engine::GameError)
            << text;
    }
}
