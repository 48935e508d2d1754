#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "configuration/rules/GameDifficulty.h"
#include "configuration/rules/ItemKinds.h"
#include "configuration/rules/ValueTypes.h"
#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

// The sheets of the chapters the hero plays through.
struct RaidsTable {
    struct Raid {
        // A raid and the difficulty on which it must be completed.
        struct ModeCondition {
            std::string Raid;
            GameDifficulty Mode = GameDifficulty::Normal;
        };

        std::string Name;
        std::string Image;
        std::string StagesNormal;  // name of a group of stages; the raid's own name when empty
        std::string StagesHard;    // the normal stages when empty
        std::string Archetype;
        std::string ArchetypeHard;
        std::string ArchetypeNightmare;
        std::optional<std::vector<ModeCondition>> HardConditions;
        std::optional<std::vector<ModeCondition>> NightmareConditions;
        int32_t Experience = 0;
        int32_t MaximumLevel = 0;
        std::vector<IntegerInterval> DropItems;
        std::vector<MaterialDropSettings> DropMaterials;
        std::vector<MaterialDropSettings> DropTablets;
        std::vector<IntegerInterval> DropItemsHard;
        std::vector<MaterialDropSettings> DropMaterialsHard;
        std::vector<MaterialDropSettings> DropTabletsHard;
        std::vector<IntegerInterval> DropItemsNightmare;
        std::vector<MaterialDropSettings> DropMaterialsNightmare;
        std::vector<MaterialDropSettings> DropTabletsNightmare;
        int32_t EnergyRequired = 0;
        float DropMultiplier = 0;
        float EnemyHPMultiplier = 0;
        float EnemyDamageMultiplier = 0;
        bool Debug = false;
        int32_t TriesWithoutHelp = 0;
        int32_t HelpIncreaseAfterTry = 0;
        int32_t AbilityHelpModifier = 0;
        int32_t StagesNeededForTry = 5;
        int32_t SpecialScaleDebugIndex = -1;
        std::string Localization;
        std::string LocalizationDescription;
        std::string AbilityRerollPriceForLevels;  // level index:gems, separated by commas
        float LeaderboardsNormalMultiplier = 0;
        float LeaderboardsHardMultiplier = 0;
        int32_t LeaderboardsNormalTargetDuration = 0;
        int32_t LeaderboardsHardTargetDuration = 0;
    };

    struct SpecialScaleParameters {
        int32_t Try = 0;       // consecutive tries from which it applies
        int32_t Modifier = 0;  // percent
    };

    struct Stage {
        std::string Name;
        std::string Raid;  // the group of stages it belongs to
        std::string Type;
        std::vector<std::string> Levels;  // one of these is played
        int32_t Experience = 0;
        int32_t Score = 0;
        float HPBonus = 0;      // added to 1
        float DamageBonus = 0;  // added to 1
        float TargetHP = 0;     // the hero the stage is tuned for
        float TargetDPS = 0;
        bool UseSpecialScale = false;
        std::vector<SpecialScaleParameters> HPSpecialModifiers;
        std::vector<SpecialScaleParameters> DamageSpecialModifiers;
        int32_t CompletePlayers = 90;  // percent, only shown
        float RouletteChance = 0;
    };

    struct Level {
        struct Spawn {
            std::vector<std::string> Enemies;
        };
        struct WaveSpawn {
            std::vector<std::string> Enemies;
        };

        std::string Name;
        float HPModifier = 0;      // 0 or less: 1
        float DamageModifier = 0;  // 0 or less: 1
        std::vector<Spawn> Spawns;
        std::vector<WaveSpawn> WaveSpawns;
        int32_t FlamethrowerDamage = 0;
        int32_t TriggersDamage = 0;
        float SawSpeed = 0;
        std::string LevelObjectsConfig;
        std::string GateOpenedEffectName;
        float WaveSpawnCooldown = 3;
        bool WaveFastSpawn = false;
        bool WaterEffect = false;
        std::string SpecialTutorialQueue;
    };

    struct Reward {
        std::string Archetype;
        std::string ArchetypeHard;
        std::string ArchetypeNightmare;
        std::string LinkToReward1;
        std::string LinkToReward2;
        std::string LinkToReward3;
        int32_t Stage = 0;
        int32_t Gems = 0;
        int32_t GoldenKey = 0;
        int32_t ObsidianKey = 0;
        int32_t Energy = 0;
    };

    // A drop planned at the start of every run.
    struct Drop {
        DropType Type = DropType::Item;
        IntegerInterval Mob;  // the enemies over which the drop falls
        IntegerInterval Count;
        std::vector<std::string> Pool;
    };

    struct ExtraReward {
        std::string Name;
        std::string RaidName;
        int32_t LevelIndex = 0;
        GameDifficulty Difficulty = GameDifficulty::Normal;
        std::string Reward;
        int32_t PropPercent = 0;  // chance that a dying enemy grants it
    };

    std::vector<Raid> Chapters;
    std::vector<Stage> Stages;
    std::vector<Level> Levels;
    std::vector<Reward> Rewards;
    std::vector<Drop> StartDrop;
    std::vector<ExtraReward> ExtraRewards;
    engine::OrderedMap<std::string, engine::OrderedMap<std::string, std::string>> RaidsDrop;
};

// The chapters as the game reads them.
struct RaidsConfiguration {
    struct Raid {
        int32_t Index = 0;  // from 0, in order; -1 for a `Debug` raid
        std::string Name;
        std::string Image;
        std::vector<RaidsTable::Stage> StagesNormal;
        std::vector<RaidsTable::Stage> StagesHard;
        std::string Archetype;  // key of `Rewards`
        std::string ArchetypeHard;
        std::string ArchetypeNightmare;
        std::optional<std::vector<RaidsTable::Raid::ModeCondition>> HardConditions;
        std::optional<std::vector<RaidsTable::Raid::ModeCondition>> NightmareConditions;
        int32_t Experience = 0;
        int32_t MaximumLevel = INT32_MAX;  // of the hero within a run
        std::vector<IntegerInterval> DropItems;
        std::vector<MaterialDropSettings> DropMaterials;
        std::vector<MaterialDropSettings> DropTablets;
        std::vector<IntegerInterval> DropItemsHard;
        std::vector<MaterialDropSettings> DropMaterialsHard;
        std::vector<MaterialDropSettings> DropTabletsHard;
        std::vector<IntegerInterval> DropItemsNightmare;
        std::vector<MaterialDropSettings> DropMaterialsNightmare;
        std::vector<MaterialDropSettings> DropTabletsNightmare;
        int32_t EnergyRequired = 0;
        float DropMultiplier = 0;
        bool Debug = false;
        int32_t TriesWithoutHelp = 0;
        int32_t HelpIncreaseAfterTry = 0;
        int32_t AbilityHelpModifier = 0;
        float EnemyHPMultiplier = 0;      // 0 or less: none
        float EnemyDamageMultiplier = 0;  // 0 or less: none
        int32_t StagesNeededForTry = 0;
        int32_t SpecialScaleDebugIndex = 0;  // raid whose scaling a `Debug` raid uses; -1 for none
        std::string Localization;
        std::string LocalizationDescription;
        engine::OrderedMap<int32_t, int32_t> GemsPriceForRerollAbility;  // by level index
        float LeaderboardsNormalMultiplier = 0;
        float LeaderboardsHardMultiplier = 0;
        int32_t LeaderboardsNormalTargetDuration = 0;
        int32_t LeaderboardsHardTargetDuration = 0;
    };

    struct StageReward {
        int32_t Stage = 0;
        std::string LinkToReward1;
        std::string LinkToReward2;
        std::string LinkToReward3;
    };

    struct RaidReward {
        std::string Archetype;
        std::vector<StageReward> Rewards;
    };

    std::vector<Raid> Raids;
    engine::OrderedMap<std::string, RaidsTable::Level> Levels;  // by name, trimmed and in lower case
    engine::OrderedMap<std::string, RaidReward> Rewards;        // by archetype
    std::vector<RaidsTable::Drop> StartingDrop;
    engine::OrderedMap<std::string, engine::OrderedMap<std::string, float>> RaidsDrop;  // raid, item: weight
    std::vector<RaidsTable::ExtraReward> RaidExtraReward;

    // By RowKey of the name; the first raid of a name wins. Points into `Raids`.
    engine::OrderedMap<std::string, const Raid*> RaidsLookup;

    RaidsConfiguration() = default;
    RaidsConfiguration(RaidsConfiguration&&) = default;
    RaidsConfiguration& operator=(RaidsConfiguration&&) = default;

    // Makes the lookup and replaces a `MaximumLevel` of 0 or less by "no limit".
    void Derive();
};

// The prizes of the roulette between levels.
struct RaidRouletteRewardsTable {
    struct RaidRouletteReward {
        std::string Name;
        std::string RaidName;
        int32_t SoftSmall = 0;
        int32_t SoftMedium = 0;
        int32_t MaterialsMedium = 0;
        int32_t MaterialsBig = 0;
        int32_t Hard = 0;
        std::string Difficulty;
    };

    std::vector<RaidRouletteReward> Rewards;
};

struct RaidRouletteRewardConfiguration {
    engine::OrderedMap<std::string, RaidRouletteRewardsTable::RaidRouletteReward> RaidRouletteReward;
};

DESCRIBED(RaidsTable::Raid::ModeCondition)
DESCRIBED(RaidsTable::Raid)
DESCRIBED(RaidsTable::SpecialScaleParameters)
DESCRIBED(RaidsTable::Stage)
DESCRIBED(RaidsTable::Level::Spawn)
DESCRIBED(RaidsTable::Level::WaveSpawn)
DESCRIBED(RaidsTable::Level)
DESCRIBED(RaidsTable::Reward)
DESCRIBED(RaidsTable::Drop)
DESCRIBED(RaidsTable::ExtraReward)
DESCRIBED(RaidsTable)
DESCRIBED(RaidsConfiguration::Raid)
DESCRIBED(RaidsConfiguration::StageReward)
DESCRIBED(RaidsConfiguration::RaidReward)
DESCRIBED(RaidsConfiguration)
DESCRIBED(RaidRouletteRewardsTable::RaidRouletteReward)
DESCRIBED(RaidRouletteRewardsTable)
DESCRIBED(RaidRouletteRewardConfiguration)

}  // namespace configuration
