/*
 * Builds a small set of game rules in memory, so that a profile test needs no configuration files.
 * TestRules fills one LogicalConfiguration table by table and returns it by value, so each caller
 * gets rules of its own to change. The tables refer to each other by plain strings, such as a
 * raid's archetype and the key of its rewards, so a renamed entry has to be renamed wherever it is
 * mentioned. AddFeatures comes last and receives the rules with all the other tables already
 * filled.
 */
#include "profile/TestRules.h"

#include "profile/TestFeatures.h"

namespace game {

using namespace configuration;

namespace {

// Sets the Name alone. The tables keep their key apart from the row, so callers pass the same
// string to Add once more.
template <class TRow>
TRow Named(const char* name) {
    TRow row;
    row.Name = name;
    return row;
}

void AddConstants(ConstantsTable& constants) {
    // Level 2 needs 100 experience, level 3 200 and so on.
    for (int32_t i = 0; i < 40; ++i) constants.PlayerLevels.push_back({i * 100, i, ""});
    constants.DefaultWeapon = DebugItemConfig{"Old_Bow", ItemRarity::Common, 1};
    constants.DebugWeapon = DebugItemConfig{"Bow", ItemRarity::Great, 2};
    constants.HeroAbilitiesUnlocks = {1, 5, 10};
    constants.IdleEnergyTick = 300;
    constants.TimeRewardMaterialsRate = 0.001f;
    constants.TimeRewardUpdatePeriod = 5;
    constants.AdsHourOfDayReset = 5;
}

void AddItem(ItemsConfiguration& items, const char* name, ItemType type) {
    auto item = Named<ItemsConfiguration::Item>(name);
    item.Type = type;
    // Walks the rarities by number up to and including Mythic, which relies on their values
    // running on from 0 without a gap. Each rarity starts one higher: number 0 gets {10, 12, 15}
    // and number 2 gets {12, 14, 17}.
    for (int rarity = 0; rarity <= static_cast<int>(ItemRarity::Mythic); ++rarity) {
        const auto start = static_cast<float>(10 + rarity);
        item.CharacteristicValue[static_cast<ItemRarity>(rarity)] = {start, start + 2, start + 5};
        // The bare subscript is there for its side effect: it creates an empty entry for the
        // rarity, so that a lookup finds one.
        item.Abilities[static_cast<ItemRarity>(rarity)];
    }
    items.Items.Add(name, std::move(item));
}

void AddItems(ItemsConfiguration& items) {
    AddItem(items, "old_bow", ItemType::Weapon);
    AddItem(items, "bow", ItemType::Weapon);
    AddItem(items, "coat", ItemType::Armor);
    AddItem(items, "ring", ItemType::Ring);
    AddItem(items, "owl", ItemType::Pet);
    AddItem(items, "bracelet", ItemType::Bracelet);
    AddItem(items, "locket", ItemType::Locket);
    for (const char* name : {"material_weapon", "material_armor", "material_ring", "material_pet",
                             "material_bracelet", "material_locket"}) {
        items.Materials.Add(name, Named<ItemsConfiguration::Material>(name));
    }
    for (const char* name : {"fur", "scale", "claw"})
        items.Hides.Add(name, Named<ItemsConfiguration::Hide>(name));
    for (const char* name : {"tonic", "brew"})
        items.Potions.Add(name, Named<ItemsConfiguration::Potion>(name));
    // Upgrades begin at 2 because an item starts at level 1. The rarity rises after every tenth
    // level: (10 - 1) / 10 is still 0, (11 - 1) / 10 is 1, and level 70 gives 6.
    for (int32_t to = 2; to <= 70; ++to) {
        items.Upgrades.Add(to, {to, to * 100, to, static_cast<ItemRarity>((to - 1) / 10)});
    }
}

void AddAbilities(LogicalConfiguration& rules) {
    std::vector<AbilitiesConfiguration::Ability> abilities;
    // These are gathered first because the configuration is constructed from the finished list
    // instead of being filled in place.
    for (const char* key : {"blaze", "freeze", "bolt"}) abilities.emplace_back().AbilityKey = key;
    rules.Abilities = AbilitiesConfiguration(std::move(abilities));
}

void AddHeroes(HeroesConfiguration& heroes) {
    for (const char* name : {"ranger", "witch", "knight"}) {
        auto hero = Named<HeroesTable::Hero>(name);
        hero.Attack = 100;
        hero.AttackBonus = 15;
        hero.Hp = 500;
        hero.HpBonus = 50;
        // A deliberate mix: "freeze" is a key of AddAbilities as it stands, "Blaze" differs from
        // its key in case, and the other three have no entry there.
        hero.AvailableAbilities = {"ForwardShot", "Blaze", "nonsense", "Penetration", "freeze"};
        hero.ExpeditionTime = 3600;
        heroes.Heroes.Add(name, std::move(hero));
    }
    // Level 4 is left out, so the levels have a gap. Level 2 becomes {"", 2, 2000, 20}.
    for (int32_t level : {2, 3, 5}) heroes.HeroesLevels.push_back({"", level, level * 1000, level * 10});
}

void AddTalents(TalentsTable& talents) {
    talents.Definitions = {{Talent::Glory, "first", "", "TGlory", TalentRarity::Common, true},
                           {Talent::Power_1, "first", "", "TPower_1", TalentRarity::Rare, true},
                           {Talent::Agile, "second", "", "TAgile", TalentRarity::Epic, true}};
    // Glory comes twice, and the first numbers skip 4, so neither a talent nor a position may be
    // taken for a running index.
    talents.Sequence = {
        {1, 100, Talent::Glory}, {2, 200, Talent::Power_1}, {3, 300, Talent::Glory}, {5, 500, Talent::Agile}};
}

// A tutorial that counts as completed, and then chapters of a starting stage and three others.
void AddChapters(RaidsConfiguration& raids) {
    // The key has to equal the Archetype and ArchetypeHard given to the chapters below.
    raids.Rewards.Add("easy", {"easy", {{1, "soft_100", "", ""}, {3, "hard_5", "", ""}}});
    int32_t index = 0;
    for (const char* name : {"tutor", "forest", "cave", "tower", "swamp", "summit"}) {
        auto raid = Named<RaidsConfiguration::Raid>(name);
        raid.Index = index++;
        raid.StagesNormal.resize(4);
        raid.StagesNormal.front().Type = "Starting";
        // Copied only after the first stage has its type, so that the hard stages begin with a
        // "Starting" one too.
        raid.StagesHard = raid.StagesNormal;
        raid.Archetype = raid.ArchetypeHard = "easy";
        // Each chapter is its own condition: hard asks for the same chapter on normal, and
        // nightmare for it on hard.
        raid.HardConditions.emplace().push_back({name, GameDifficulty::Normal});
        raid.NightmareConditions.emplace().push_back({name, GameDifficulty::Hard});
        raid.Experience = 50;
        raid.EnergyRequired = 5;
        raid.StagesNeededForTry = 2;
        raids.Raids.push_back(std::move(raid));
    }
    // A debug raid outside the numbering, which runs from 0 for "tutor" to 5 for "summit". The
    // reference holds only until the next raid is added to the list.
    auto& arena = raids.Raids.emplace_back(Named<RaidsConfiguration::Raid>("arena"));
    arena.Index = -1;
    arena.Debug = true;
    // Has to follow the last change to the raids, as it works on the list as it is now.
    raids.Derive();
}

}  // namespace

LogicalConfiguration TestRules() {
    LogicalConfiguration rules;
    AddConstants(rules.Constants);
    AddItems(rules.Items);
    AddAbilities(rules);
    AddHeroes(rules.Heroes);
    AddTalents(rules.Talents);
    AddChapters(rules.Raids);
    AddFeatures(rules);
    return rules;
}

}  // namespace game
