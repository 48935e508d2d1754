#include "Rules.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "Awards.h"
#include "abilities/AbilitiesReflectionHandler.h"
#include "configuration/constants/Constants.h"
#include "configuration/parser/CellText.h"
#include "configuration/rules/RowKey.h"
#include "enemies/Archetypes.h"
#include "engine/core/Text.h"
#include "engine/core/TypeInfo.h"

using namespace configuration;

namespace {

constexpr int32_t PlacesForEnemies = 8;  // in every room
constexpr int32_t FirstEvent = 301;      // above all chapters in HidesDrop
constexpr const char* HeroPromotions[] = {"promotion_pirate", "promotion_viking", "promotion_witch",
                                          "promotion_panda"};
constexpr const char* ChestPromotions[] = {"promotion_chests_golden", "promotion_chests_materials",
                                           "promotion_chests_obsidian", "promotion_chests_obsidian-x5"};

class RulesCheck {
public:
    explicit RulesCheck(Content& content) : _content(content), _rules(content.Rules) {}

    void Check() {
        CheckConstants();
        CheckLevels();
        CheckAbilities();
        CheckItems();
        CheckHeroes();
        CheckTalents();
        CheckEnemies();
        CheckRaids();
        CheckEvents();
        CheckTavern();
        CheckLeagues();
        CheckQuests();
        CheckSeasons();
        CheckShop();
        CheckPromotions();
        CheckVendor();
        CheckNotifications();
    }

private:
    void Need(bool fine, std::string_view sheet, std::string_view row, std::string_view column,
              std::string text) {
        if (!fine) _content.Fault(sheet, row, column, std::move(text));
    }

    template <class Rows, class Test>
    static std::ptrdiff_t Count(const Rows& rows, Test test) {
        return std::count_if(rows.begin(), rows.end(), test);
    }

    // ---- constants ----

    void CheckConstants() {
        const ConstantsTable& c = _rules.Constants;
        const std::pair<const char*, double> positive[]{
            {"DamageSphereFrequency", c.DamageSphereFrequency},
            {"RotatingSwordFrequency", c.RotatingSwordFrequency},
            {"RotatingShieldFrequency", c.RotatingShieldFrequency},
            {"DamageSphereOrbitRadius", c.DamageSphereOrbitRadius},
            {"DamageSphereDamageRadius", c.DamageSphereDamageRadius},
            {"DamageSphereScale", c.DamageSphereScale},
            {"RotatingSwordOrbitRadius", c.RotatingSwordOrbitRadius},
            {"RotatingSwordWidth", c.RotatingSwordWidth},
            {"RotatingSwordLength", c.RotatingSwordLength},
            {"RotatingShieldOrbitRadius", c.RotatingShieldOrbitRadius},
            {"RotatingShieldScale", c.RotatingShieldScale},
            {"PushPower", c.PushPower},
            {"PushDuration", c.PushDuration},
            {"PushFactorMelee", c.PushFactorMelee},
            {"HealingItemReceiveTime", c.HealingItemReceiveTime},
            {"RewardReceiveTime", c.RewardReceiveTime},
            {"AngelHealing", c.AngelHealing},
            {"PoisonTick", c.PoisonTick},
            {"FlameTick", c.FlameTick},
            {"FreezeCooldown", c.FreezeCooldown},
            {"RateUsCooldown", c.RateUsCooldown},
            {"DailyQuestStartDate", c.DailyQuestStartDate},
            {"IdleEnergyTick", c.IdleEnergyTick},
            {"UnlocksEventsAfterRaid", c.UnlocksEventsAfterRaid},
            {"RouletteFreeSpins", c.RouletteFreeSpins},
            {"RouletteWeight1 to 3", c.RouletteWeight1 + c.RouletteWeight2 + c.RouletteWeight3}};
        for (const auto& [name, value] : positive) {
            Need(value > 0, "Constants", name, "", "is not above 0");
        }
        Need(c.SpreadAfterSpawnDistance >= 1.5f, "Constants", "SpreadAfterSpawnDistance", "", "is below 1.5");
        float weights = 0;
        for (const float weight : c.DropRarityWeights) weights += weight;
        Need(weights > 0, "Constants", "DropRarityWeights", "", "add up to nothing");
        Need(!c.HeroAbilitiesUnlocks.empty(), "Constants", "HeroAbilitiesUnlocks", "", "is empty");
        Need(c.ABWorkaroundSkipRaids == 1, "Constants", "ABWorkaroundSkipRaids", "",
             "must skip just the tutorial: 1");
        CheckWeapon("DefaultWeapon", c.DefaultWeapon);
        CheckWeapon("DebugWeapon", c.DebugWeapon);
    }

    void CheckWeapon(const char* constant, const std::optional<DebugItemConfig>& weapon) {
        Need(weapon.has_value(), "Constants", constant, "", "is missing");
        if (!weapon) return;
        const auto* item = _rules.Items.Items.Find(RowKey(weapon->Item));
        Need(item && item->Type == ItemType::Weapon, "Constants", constant, "",
             "\"" + weapon->Item + "\" is no weapon");
        Need(weapon->Level >= 1 && weapon->Level <= 70, "Constants", constant, "",
             "has a level outside 1 to 70");
    }

    void CheckLevels() {
        const auto& levels = _rules.Constants.PlayerLevels;
        Need(levels.size() >= 31, "LevelExp", "", "", "has fewer than 31 levels");
        for (std::size_t i = 0; i < levels.size(); ++i) {
            const std::string row = std::to_string(i + 1);
            Need(i ? levels[i].Experience > levels[i - 1].Experience : levels[i].Experience == 0, "LevelExp",
                 row, "Experience", "doesn't rise from 0");
            Need(levels[i].TimeRewardRate > 0, "LevelExp", row, "TimeRewardRate", "is not above 0");
        }
        const auto& core = _rules.Constants.PlayerCoreLevels;
        const bool rises = std::adjacent_find(core.begin(), core.end(), std::greater_equal<>()) == core.end();
        Need(core.size() >= 2 && core[0] == 0 && rises, "Constants", "PlayerCoreLevels", "",
             "don't rise from 0");
    }

    // ---- what the hero has ----

    void CheckAbilities() {
        std::set<std::string> known;
        for (const auto& id : engine::TypeOf<PlayerAbilityId>().As<engine::EnumInfo>().values) {
            known.insert(RowKey(id.name));
            const auto* row = _rules.Abilities.AbilitiesLookup.Find(RowKey(id.name));
            Need(row != nullptr, "Abilities", id.name, "", "is missing");
            if (!row) continue;
            Need(!(*row)->Parameters.empty(), "Abilities", id.name, "L1", "is empty");
            for (std::size_t level = 0; level < (*row)->Parameters.size(); ++level) {
                CheckParameters(static_cast<PlayerAbilityId>(id.value), (*row)->Parameters[level],
                                "L" + std::to_string(level + 1));
            }
        }
        for (const auto& [name, row] : _rules.Abilities.AbilitiesLookup) {
            Need(known.contains(name), "Abilities", name, "",
                 "is no ability; a new one needs a row in src/configuration/rules/PlayerAbilityId.h, too");
        }
        const auto candidates = Count(_rules.Abilities.Abilities, [](const auto& a) {
            return a.WeightLevelUp > 0 && a.UnlocksAfter == 0;
        });
        Need(candidates >= 12, "Abilities", "", "WeightLevelUp",
             "offers new players fewer than 12 abilities");
    }

    void CheckParameters(PlayerAbilityId ability, std::string_view level, const std::string& column) {
        const auto& known = game::AbilitiesReflectionHandler::GetParametersTypeForAbilityId(ability).Values;
        if (known.empty()) return;  // only the number of its levels counts
        std::string allowed;
        for (const auto& value : known) allowed += (allowed.empty() ? "" : ", ") + std::string(value.name);
        for (const std::string_view piece : Pieces(level, ";")) {
            const std::string_view name = engine::Trim(piece.substr(0, piece.find(':')));
            Need(std::ranges::any_of(known,
                                     [&](auto& value) { return engine::SameIgnoringCase(value.name, name); }),
                 "Abilities", engine::ToText(ability), column,
                 "\"" + std::string(name) + "\" is no value of this ability; allowed: " + allowed);
        }
    }

    void CheckItems() {
        std::vector<std::string> names;
        for (const auto& [name, row] : _rules.Items.Materials) names.push_back(name + "_");
        for (const auto& [name, row] : _rules.Items.Hides) names.push_back(name + "_");
        for (const auto& [name, row] : _rules.Items.Potions) names.push_back(name + "_");
        for (const auto& [name, item] : _rules.Items.Items) {
            CheckItem(name, item);
            names.push_back(name);
        }
        // Awards are told apart by how they start.
        for (const std::string& name : names) {
            for (const std::string& reserved : Awards::Reserved()) {
                Need(!name.starts_with(reserved), "Items", name, "", "starts like the award " + reserved);
            }
            for (const std::string& other : names) {
                Need(&name == &other || !name.starts_with(other), "Items", name, "",
                     "starts with another name: " + other);
            }
        }
        for (const char* kind : {"weapon", "armor", "ring", "pet", "bracelet", "locket"}) {
            Need(_rules.Items.Materials.contains(std::string("material_") + kind), "Materials",
                 std::string("material_") + kind, "", "is missing");
        }
        for (const auto& type : engine::TypeOf<ItemType>().As<engine::EnumInfo>().values) {
            const auto dropped = Count(_rules.Items.Items, [&](const auto& entry) {
                return entry.second.Type == ItemType(type.value) && IsDropped(entry.first);
            });
            Need(dropped >= 4, "Items", "", "Type",
                 "has fewer than 4 that drop of " + std::string(type.name));
        }
        for (const auto& rarity : engine::TypeOf<ItemRarity>().As<engine::EnumInfo>().values) {
            Need(Count(_rules.Items.Upgrades,
                       [&](const auto& step) { return step.second.Rarity == ItemRarity(rarity.value); }) > 0,
                 "ItemUpgrades", "", "Rarity", "has no level for " + std::string(rarity.name));
        }
        for (const auto& group : engine::TypeOf<PotionGroup>().As<engine::EnumInfo>().values) {
            Need(Count(_rules.Items.Potions,
                       [&](const auto& potion) { return potion.second.Group == PotionGroup(group.value); }) >
                     0,
                 "Potions", "", "Group", "has none of " + std::string(group.name));
        }
    }

    void CheckItem(const std::string& name, const ItemsConfiguration::Item& item) {
        Need(std::count(name.begin(), name.end(), '_') == 1, "Items", name, "", "must have one underscore");
        Need(item.CharacteristicValue.at(ItemRarity::Common).front() > 0, "Items", name, "MainStatValue",
             "is not above 0");
        if (item.Type == ItemType::Weapon) {
            Need(item.SecondStat1Value > 0, "Items", name, "SecondStat1Value",
                 "is not above 0 (seconds between shots)");
            Need(item.SecondStat2Value > 0, "Items", name, "SecondStat2Value",
                 "is not above 0 (arrow speed)");
            Need(item.WeaponModifier > 0, "Items", name, "WeaponModifier", "is not above 0");
            Need(item.WeaponHitBoxModifier > 0, "Items", name, "WeaponHitBoxModifier", "is not above 0");
        }
        if (item.Type == ItemType::Pet) {
            Need(item.PetDamageModifier > 0, "Items", name, "PetDamageModifier", "is not above 0");
            Need(!item.PetConfiguration.empty(), "Items", name, "PetConfiguration", "is empty");
        }
    }

    bool IsDropped(const std::string& item) const {
        return std::any_of(_rules.Raids.RaidsDrop.begin(), _rules.Raids.RaidsDrop.end(),
                           [&](const auto& raid) {
                               const float* weight = raid.second.Find(item);
                               return weight && *weight > 0;
                           });
    }

    void CheckHeroes() {
        const auto& heroes = _rules.Heroes;
        Need(heroes.Heroes.size() >= 2 && heroes.Heroes.begin()->first == "default", "Heroes", "default", "",
             "must be the first of several heroes");
        Need(heroes.HeroesLevels.size() >= 4, "HeroesUpgrade", "", "", "has fewer than 4 levels");
        for (const auto& [name, hero] : heroes.Heroes) {
            Need(hero.AvailableAbilities.size() <= 5, "Heroes", name, "AvailableAbilities",
                 "are more than 5");
            for (const auto& raid : _rules.Raids.Raids) {
                if (raid.Index < 0) continue;
                Need(Count(heroes.Expeditions,
                           [&, &name = name](const auto& trip) {
                               return trip.HeroName == name && trip.RaidIndex == raid.Index &&
                                      trip.HeroLevel == 1;
                           }) == 1,
                     "HeroesExpeditions", name, "RaidIndex",
                     "lacks level 1 of chapter " + std::to_string(raid.Index));
            }
        }
        for (const auto& raid : _rules.Raids.Raids) {
            if (raid.Index < 0) continue;
            Need(
                Count(heroes.CommonExpeditions,
                      [&](const auto& pot) { return pot.RaidIndex == raid.Index && pot.MaxReward > 0; }) == 1,
                "CommonExpeditions", "", "RaidIndex", "lacks chapter " + std::to_string(raid.Index));
        }
    }

    void CheckTalents() {
        engine::OrderedMap<std::string, std::vector<Talent>> tiers;
        for (const auto& talent : _rules.Talents.Definitions) {
            if (talent.Valid) tiers[talent.Tier].push_back(talent.Talent);
            Need(talent.Valid, "TalentDefinition", "", "", "names a talent that the game doesn't know");
        }
        std::size_t step = 0;
        const auto& steps = _rules.Talents.Sequence;
        for (const auto& [name, talents] : tiers) {
            Need(talents.size() >= 5 && talents.size() <= 8, "TalentDefinition", "", "Tier",
                 name + " has " + std::to_string(talents.size()) + " talents; allowed: 5 to 8");
            std::set<Talent> learned;
            while (step < steps.size() &&
                   std::find(talents.begin(), talents.end(), steps[step].Talent) != talents.end()) {
                learned.insert(steps[step++].Talent);
            }
            Need(learned.size() == talents.size(), "TalentSequence", std::to_string(step + 1), "Talent",
                 "leaves tier " + name + " before it is finished");
        }
        Need(step == steps.size() && step > 0, "TalentSequence", std::to_string(step + 1), "Talent",
             "comes back to an earlier tier");
    }

    // ---- enemies ----

    void CheckEnemies() {
#define NAME(Kind) #Kind,
        const std::set<std::string> attacks{DESCRIBE_EACH(NAME, ENEMY_ATTACKS) "None"};
        const std::set<std::string> movements{DESCRIBE_EACH(NAME, ENEMY_MOVEMENTS) "None"};
        const std::set<std::string> flights{"Arc",     "Horizontal", "Meteor",  "Cloud",
                                            "Instant", "DamageJet",  "Tornado", "Spiral"};
        const std::set<std::string> effects{"DamageZone", "Splash", "Shrapnel", "Spawn"};
        CheckArchetypes("Attacks", _rules.Enemies.Attacks, attacks);
        CheckArchetypes("Movements", _rules.Enemies.Movements, movements);
        CheckArchetypes("ProjectileBehaviours", _rules.Projectiles.Behaviours, flights);
        CheckArchetypes("AttackPostEffects", _rules.Enemies.AttackPostEffects, effects);
        for (const auto& [name, enemy] : _rules.Enemies.Enemies) CheckEnemy(name, enemy);
        for (const char* behaviour : {"flamethrower_trap", _rules.Constants.FlyingSwordBehaviour.c_str()}) {
            Need(_rules.Projectiles.Behaviours.contains(behaviour), "ProjectileBehaviours", behaviour, "",
                 "is missing");
        }
    }

    template <class Rows>
    void CheckArchetypes(const char* sheet, const Rows& rows, const std::set<std::string>& allowed) {
        std::set<std::string> used;
        std::string names;
        for (const std::string& archetype : allowed) names += (names.empty() ? "" : ", ") + archetype;
        for (const auto& [name, row] : rows) {
            Need(allowed.contains(row.Archetype), sheet, name, "Archetype",
                 "\"" + row.Archetype + "\" is none; allowed: " + names);
            used.insert(row.Archetype);
        }
        for (const std::string& archetype : allowed) {
            Need(used.contains(archetype) || archetype == "None", sheet, "", "Archetype",
                 archetype + " is never used");
        }
    }

    void CheckEnemy(const std::string& name, const EnemiesTable::Enemy& enemy) {
        const auto entries = [](const StringsWithWeight& list) {
            return static_cast<int32_t>(list.Entries.size());
        };
        Need(!enemy.View.empty(), "Enemies", name, "View", "is empty");
        Need(entries(enemy.Attack) > 0, "Enemies", name, "Attack", "is empty");
        Need(entries(enemy.Movement) > 0, "Enemies", name, "Movement", "is empty");
        Need(!enemy.AttackDamage.empty(), "Enemies", name, "AttackDamage", "is empty");
        Need(!enemy.ProjectileBehaviour.empty(), "Enemies", name, "ProjectileBehaviour", "is empty");
        Need(!enemy.AttacksCount.empty() &&
                 *std::min_element(enemy.AttacksCount.begin(), enemy.AttacksCount.end()) > 0,
             "Enemies", name, "AttacksCount", "is below 1");
        Need(enemy.Type != EnemyType::Hollow, "Enemies", name, "Type", "Hollow can't be hit");
        for (const std::string& step : enemy.BehaviourSequence) {
            const auto place = step.empty() ? std::nullopt : ParseInteger(std::string_view(step).substr(1));
            const int32_t count = entries(step.starts_with('a') ? enemy.Attack : enemy.Movement);
            Need(place && *place <= count, "Enemies", name, "BehaviourSequence",
                 "\"" + step + "\" leads past its list");
        }
        if (enemy.SpawnOnHP && enemy.SpawnOnHP->HP > 0) {
            const float parts = 1 / enemy.SpawnOnHP->HP;
            Need(parts == std::round(parts), "Enemies", name, "SpawnOnHP",
                 "must be an even part: 0.5, 0.25, 0.2 …");
        }
    }

    // ---- chapters ----

    void CheckRaids() {
        const auto& raids = _rules.Raids.Raids;
        Need(!raids.empty() && raids[0].Name.find("tutor") != std::string::npos, "Raids", "", "",
             "must begin with a tutorial");
        Need(Count(raids, [](const auto& raid) { return raid.Index > 0; }) >= 4, "Raids", "", "",
             "has fewer than 4 chapters");
        Need(Count(raids, [](const auto& raid) { return raid.HardConditions.has_value(); }) > 0, "Raids", "",
             "HardConditions", "never open the hard mode");
        for (const auto& raid : raids) {
            CheckStages(raid, raid.StagesNormal, "Normal");
            CheckStages(raid, raid.StagesHard, "Hard");
            if (raid.Index < 1) continue;
            Need(raid.EnergyRequired > 0, "Raids", raid.Name, "EnergyRequired", "is not above 0");
            Need(_rules.Raids.RaidsDrop.contains(raid.Name), "RaidsDrop", "", raid.Name, "is missing");
            Need(_rules.Raids.Rewards.contains(raid.Archetype), "Raids", raid.Name, "Archetype",
                 "has no rewards");
            Need(_rules.Raids.Rewards.contains(raid.ArchetypeHard), "Raids", raid.Name, "ArchetypeHard",
                 "has no rewards");
            Need(Count(_rules.Enemies.HidesDrop,
                       [&](const auto& drop) { return drop.Raid == raid.Index + 1; }) > 0,
                 "HidesDrop", "", "Raid", "lacks " + std::to_string(raid.Index + 1));
            Need(Count(_rules.Enemies.HidesDrop,
                       [&](const auto& drop) { return drop.Raid == raid.Index + 101; }) > 0,
                 "HidesDrop", "", "Raid", "lacks " + std::to_string(raid.Index + 101));
        }
        for (const auto& [name, level] : _rules.Raids.Levels) CheckLevel(name, level);
    }

    void CheckStages(const RaidsConfiguration::Raid& raid, const std::vector<RaidsTable::Stage>& stages,
                     const std::string& difficulty) {
        Need(Count(stages, [](const auto& stage) { return stage.Type != "starting"; }) > 0, "RaidStages", "",
             "Raid", raid.Name + " has no stage to play");
        for (const auto& stage : stages) {
            const bool quiet =
                Constants::Level::IsAngel(stage.Type) || Constants::Level::IsStarting(stage.Type);
            Need(quiet || stage.Type.empty() || Constants::Level::IsBoss(stage.Type), "RaidStages",
                 stage.Name, "Type",
                 "\"" + stage.Type + "\" is none; allowed: starting, angel, boss or nothing");
            Need(!stage.Levels.empty(), "RaidStages", stage.Name, "Levels", "is empty");
            if (raid.Index != 0) {
                Need(quiet == (stage.Score == 0) && quiet == (stage.Experience == 0), "RaidStages",
                     stage.Name, "Score", "and Experience belong to the fights, and only to them");
            }
            const bool eventHard = raid.Index < 0 && difficulty == "Hard";  // events know only Normal
            const bool hasPrizes = Count(_rules.RaidRouletteReward.RaidRouletteReward, [&](const auto& row) {
                return row.second.RaidName == raid.Name && row.second.Difficulty == difficulty;
            });
            Need(stage.RouletteChance == 0 || hasPrizes || eventHard, "RaidRouletteRewards", raid.Name,
                 "Difficulty", "lacks " + difficulty);
        }
    }

    void CheckLevel(const std::string& name, const RaidsTable::Level& level) {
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
            for (const auto& [rowName, row] : _rules.EventsRework.EventsReworkStages) {
                if (row.EventId == name && !stages) stages = &row;
            }
            Need(stages != nullptr, "EventsReworkStages", "", "EventId", "lacks " + name);
            if (!stages || !raid || event.RandomLevelsPerTileset < 1) continue;
            for (const auto& stage : (*raid)->StagesNormal) {
                Need(stage.Levels.size() == tileSets * static_cast<std::size_t>(stages->StagesInTileSet),
                     "RaidStages", stage.Name, "Levels", "must be StagesInTileSet for each tile set");
            }
            const auto groups = AllPieces(stages->Rewards, '|');
            const auto blocks =
                ((*raid)->StagesNormal.size() + static_cast<std::size_t>(event.RandomLevelsPerTileset) - 2) /
                static_cast<std::size_t>(event.RandomLevelsPerTileset);
            Need(groups.size() >= blocks, "EventsReworkStages", stages->Name, "Rewards",
                 "has fewer groups than the event has turns: " + std::to_string(blocks));
            for (const auto group : groups) {
                Need(AllPieces(group, ',').size() >= 3, "EventsReworkStages", stages->Name, "Rewards",
                     "has a group of fewer than 3");
            }
        }
    }

    // ---- between the runs ----

    void CheckTavern() {
        for (const auto& [raid, orders] : _rules.Tavern.InnkeeperOrders) {
            for (const auto& order : orders) CheckCost("InnkeeperOrders", order.Id, order.Cost);
            Need(orders.size() >= 8, "InnkeeperOrders", "", "Raid",
                 std::to_string(raid) + " has fewer than 8 orders");
        }
        Need(!_rules.Tavern.InnkeeperOrders.empty(), "InnkeeperOrders", "", "", "is empty");
        Need(_rules.Tavern.WitchRecipes.size() >= 3, "WitchRecipes", "", "", "has fewer than 3 recipes");
        for (const auto& [id, recipe] : _rules.Tavern.WitchRecipes)
            CheckCost("WitchRecipes", id, recipe.Cost);
    }

    // What the player has is compared with each line by itself.
    void CheckCost(const char* sheet, const std::string& row,
                   const std::vector<TavernTable::HideCost>& cost) {
        std::set<std::string> named;
        for (const auto& [hide, count] : cost)
            Need(named.insert(RowKey(hide)).second, sheet, row, "Cost", "names \"" + hide + "\" twice");
    }

    void CheckLeagues() {
        const auto check = [&](const auto& leagues, const auto& bots) {
            Need(leagues.size() >= 2, "Leaderboards", "", "Type", "has a kind with fewer than 2 leagues");
            for (const auto& league : leagues) {
                const auto* rivals = bots.Find(league.Id);
                Need(rivals && static_cast<int32_t>(rivals->size()) >= league.Participators - 1,
                     "LeaderboardBots", league.Id, "", "are fewer than the league's participants");
                if (!rivals) continue;
                for (const auto& rival : *rivals) {
                    Need(rival.Steps > 0, "LeaderboardBots", rival.Id, "Steps", "is not above 0");
                    Need(rival.RandomScorePerStep > 0, "LeaderboardBots", rival.Id, "RandomScorePerStep",
                         "is not above 0");
                }
            }
        };
        check(_rules.Leaderboards.Raids, _rules.Leaderboards.RaidBots);
        check(_rules.Leaderboards.Tavern, _rules.Leaderboards.TavernBots);
    }

    void CheckQuests() {
        const auto& quests = _rules.DailyQuests;
        for (const auto& raid : _rules.Raids.Raids) {
            if (raid.Index < _rules.Constants.DailyQuestRaidIndex) continue;
            Need(Count(quests.DailyQuests,
                       [&](const auto& quest) {
                           return quest.second.Enabled && quest.second.RaidIndex == raid.Index;
                       }) > 0,
                 "DailyQuests", "", "RaidIndex", "lacks " + std::to_string(raid.Index));
        }
        for (const auto& [name, quest] : quests.DailyQuests) {
            int32_t scores = 0, needed = 0, rewards = 0, tasks = 0, bonus = 0;
            for (const auto& [rowName, step] : quests.DailyQuestSteps) {
                if (step.Group != name) continue;
                (step.Bonus ? bonus : tasks) += 1;
                if (!step.Bonus) scores += step.Scores;
                Need(step.TargetParamCountForComplete > 0, "DailyQuestSteps", rowName,
                     "TargetParamCountForComplete", "is not above 0");
            }
            for (const auto& [rowName, reward] : quests.DailyQuestsReward) {
                if (reward.Group != name) continue;
                ++rewards;
                needed = std::max(needed, reward.Scores);
            }
            Need(rewards == 5, "DailyQuests", name, "",
                 "has " + std::to_string(rewards) + " rewards; allowed: 5");
            Need(tasks >= 5 && bonus >= 2, "DailyQuests", name, "", "has fewer than 5 tasks and 2 more");
            Need(scores >= needed, "DailyQuests", name, "", "has too few points for its last reward");
        }
        for (const auto& achievement : _rules.Achievements.Entries) {
            Need(!achievement.Steps.empty(), "Achievements", achievement.Id, "S1", "is empty");
        }
    }

    void CheckSeasons() {
        const BattlePassesTable::BattlePass* previous = nullptr;
        for (const auto& [name, season] : _rules.BattlePass.BattlePass) {
            const int32_t length = season.DateEnd - season.DateStart;
            Need(length > 0 && season.DateStart > length, "BattlePass", name, "DateStart",
                 "must be later than the season is long");
            Need(!previous || season.DateStart == previous->DateEnd + 1, "BattlePass", name, "DateStart",
                 "leaves a gap after the season before");
            Need(season.InfiniteStepKills > 0, "BattlePass", name, "InfiniteStepKills", "is not above 0");
            Need(Count(_rules.BattlePass.BattlePassReward,
                       [&, &name = name](const auto& reward) { return reward.second.BattlePass == name; }) >=
                     3,
                 "BattlePassReward", "", "BattlePass", name + " has fewer than 3 levels");
            previous = &season;
        }
    }

    // ---- shops ----

    void CheckShop() {
        const auto& shop = _rules.Shop;
        for (const Chest chest : {Chest::Silver, Chest::Golden, Chest::Obsidian}) {
            Need(shop.ChestsProbabilities.contains(chest), "ChestsProbabilities", "", "Chest",
                 "lacks " + engine::ToText(chest));
        }
        for (const auto& drop : shop.ChestsDrop) {
            Need(IsDropped(drop.Item), "ChestsDrop", drop.Item, "",
                 "drops in no chapter, so it can't be made");
            Need(drop.Item != RowKey(_rules.Constants.DefaultWeapon->Item), "ChestsDrop", drop.Item, "",
                 "is never found");
        }
        for (int32_t raid = 0; raid < 12; ++raid) {
            Need(Count(shop.ChestsDrop, [&](const auto& drop) { return drop.Available(raid); }) > 0,
                 "ChestsDrop", "", "R" + std::to_string(raid + 1), "is empty");
        }
        std::set<int32_t> cohorts;
        for (const auto& [raid, bindings] : shop.Cohorts) {
            for (const auto& binding : bindings) cohorts.insert(binding.Cohort);
        }
        for (const auto& offer : shop.Offers) {
            for (const int32_t cohort : cohorts) {
                const auto sold = Count(shop.Offers, [&](const auto& other) {
                    return other.Group == offer.Group && other.Cohort == cohort;
                });
                Need(sold > 0, "ShopOffers", offer.Name, "Cohort",
                     "leaves out players of cohort " + std::to_string(cohort) +
                         ": its Group needs a row for each");
            }
        }
        Need(shop.Hard.size() >= 2, "ShopHardCurrency", "", "", "has fewer than 2 lots");
        Need(shop.Soft.size() >= 2, "ShopSoftCurrency", "", "", "has fewer than 2 lots");
        for (const auto& [name, ladder] : _rules.DailyPacksNew.Ladders) {
            const auto* packs = _rules.DailyPacksNew.LadderLookup.Find(name);
            Need(packs && !packs->empty() && ladder.Duration >= 1, "Ladders", name, "",
                 "needs packs and a Duration");
        }
        Need(!_rules.DailyPacksNew.Ladders.empty(), "Ladders", "", "", "is empty");
        for (const auto& [name, pack] : _rules.DailyPacksNew.DailyPacksNew) {
            Need(pack.IsFree || pack.GemsCost > 0 || !pack.InAppName.empty(), "DailyPacksNew", name, "",
                 "has no price");
        }
    }

    void CheckPromotions() {
        std::set<PromotionGroup> begun;
        for (const auto& row : _rules.Promotions.Promotions) {
            if (begun.insert(row.Group).second) {
                Need(row.RelativeCondition == PromotionRelativeCondition::Empty, "Promotions", row.Id,
                     "RelativeCondition", "waits for one before it, but is the first of its group");
            }
            const auto is = [&](std::size_t place, std::string_view start) {
                return place < row.Rewards.size() && row.Rewards[place].starts_with(start);
            };
            const std::size_t count = row.Rewards.size();
            bool fine = true;
            switch (row.Group) {
                case PromotionGroup::Gold: fine = count == 1 && is(0, "soft_"); break;
                case PromotionGroup::Hard: fine = count == 1 && is(0, "hard_"); break;
                case PromotionGroup::Materials: fine = count == 1 && is(0, "material_"); break;
                case PromotionGroup::Weapon: fine = count == 2; break;
                case PromotionGroup::StarterPack: fine = count >= 2 && is(1, "material_"); break;
                case PromotionGroup::Hero: fine = count == 1 && is(0, "hero_"); break;
                case PromotionGroup::Chests: break;
            }
            Need(fine, "Promotions", row.Id, "Rewards", "don't fit the dialog of this group");
            const auto names = [&](const auto& dialogs) {
                return std::find(std::begin(dialogs), std::end(dialogs), row.Dialog) != std::end(dialogs);
            };
            Need((row.Group != PromotionGroup::Hero || names(HeroPromotions)) &&
                     (row.Group != PromotionGroup::Chests || names(ChestPromotions)),
                 "Promotions", row.Id, "Dialog", "\"" + row.Dialog + "\" is none of this group");
            CheckHeroesIn(row);
        }
    }

    // Nobody may pay for a hero whom they have. Who has paid already gets his price in gems.
    void CheckHeroesIn(const PromotionsTable::Entry& row) {
        for (const auto& [name, hero] : _rules.Heroes.Heroes) {
            if (std::ranges::find(row.Rewards, "hero_" + name, RowKey) == row.Rewards.end()) continue;
            Need(row.BlockCondition && row.BlockCondition->Type == "HeroOwned" &&
                     row.BlockCondition->Arguments == std::vector{name},
                 "Promotions", row.Id, "BlockCondition", "isn't HeroOwned(" + name + ")");
            Need(hero.CostHard > 0, "Heroes", name, "CostHard",
                 "is missing: promotion " + row.Id + " sells this hero");
        }
    }

    void CheckVendor() {
        const auto& vendor = _rules.WanderingVendor;
        for (const auto& [name, reward] : vendor.Rewards) {
            Need(reward.MinCount >= 1 && reward.MaxCount > reward.MinCount, "WonderingGroupRewards", name,
                 "MaxCount", "must be above MinCount, and that above 0");
        }
        for (const auto& [name, rack] : vendor.Racks) {
            int32_t ownDiscounts = 0;
            for (int32_t index = 0; index < rack.SlotAmount; ++index) {
                const WanderingVendorTable::WonderingSlot* slot = nullptr;
                for (const auto& [slotName, row] : vendor.Slots) {
                    if (row.RackName == name && row.SlotIndex == index && !slot) slot = &row;
                }
                Need(slot != nullptr, "WonderingSlots", "", "SlotIndex",
                     name + " lacks " + std::to_string(index));
                if (!slot) continue;
                ownDiscounts += slot->SalePercent < 1;
                Need(Count(vendor.Rewards,
                           [&](const auto& reward) {
                               return reward.second.GroupName == slot->RewardGroups;
                           }) > 0,
                     "WonderingSlots", slot->Name, "RewardGroups",
                     "\"" + slot->RewardGroups + "\" has no rewards");
                const auto* prices = vendor.FuseSettingsLookup.Find(slot->Name);
                if (!prices) continue;
                for (const auto& [rarity, price] : *prices) {
                    // Every slot of the rack gets a price of its own.
                    Need(price.PriceTo - price.PriceFrom > rack.SlotAmount, "WonderingSlots", slot->Name,
                         "FuseRaritySettings", "has too few prices for the rack");
                }
            }
            Need(ownDiscounts <= 5, "WonderingRacks", name, "",
                 "has more than 5 slots without a SalePercent");
        }
    }

    void CheckNotifications() {
        for (const char* name : {"spam", "silver-chest", "golden-chest", "obsidian-chest", "energy",
                                 "time-reward", "left-5-days", "left-7-days", "event", "new-battlepass",
                                 "end-battlepass-3", "end-battlepass-2", "end-battlepass-1"}) {
            Need(_rules.PushNotifications.PushNotifications.contains(name), "PushNotifications", name, "",
                 "is missing");
        }
    }

    Content& _content;
    const LogicalConfiguration& _rules;
};

}  // namespace

void CheckRules(Content& content) { RulesCheck(content).Check(); }
