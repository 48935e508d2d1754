/*
 * Describes the raid sheets and the configuration made from them, and derives the lookup of raids
 * by name. The two Raid types differ: StagesNormal and StagesHard are group names in the table but
 * lists of stages in the configuration, and the text AbilityRerollPriceForLevels has its
 * counterpart in the map GemsPriceForRerollAbility. RaidsLookup is left out of the description
 * because Derive rebuilds it from Raids. Derive has to run once Raids is complete: the lookup
 * holds addresses of its elements, which adding or removing raids can invalidate.
 */
#include "configuration/rules/Raids.h"

#include "configuration/rules/RowKey.h"
#include "configuration/rules/RowNote.h"
#include "engine/core/GameError.h"

namespace configuration {

DESCRIPTION(RaidsTable::Raid::ModeCondition, Raid, Mode)
DESCRIPTION(RaidsTable::Raid, NOTE(Name, RowNameNote), Image, StagesNormal, StagesHard, Archetype,
            ArchetypeHard, ArchetypeNightmare, HardConditions, NightmareConditions, Experience, MaximumLevel,
            DropItems, DropMaterials, DropTablets, DropItemsHard, DropMaterialsHard, DropTabletsHard,
            DropItemsNightmare, DropMaterialsNightmare, DropTabletsNightmare, EnergyRequired, DropMultiplier,
            EnemyHPMultiplier, EnemyDamageMultiplier, Debug, TriesWithoutHelp, HelpIncreaseAfterTry,
            AbilityHelpModifier, StagesNeededForTry, SpecialScaleDebugIndex, Localization,
            LocalizationDescription, AbilityRerollPriceForLevels, LeaderboardsNormalMultiplier,
            LeaderboardsHardMultiplier, LeaderboardsNormalTargetDuration, LeaderboardsHardTargetDuration)
DESCRIPTION(RaidsTable::SpecialScaleParameters, Try, Modifier)
DESCRIPTION(RaidsTable::Stage, NOTE(Name, RowNameNote), Raid, Type, Levels, Experience, Score, HPBonus,
            DamageBonus, TargetHP, TargetDPS, UseSpecialScale, HPSpecialModifiers, DamageSpecialModifiers,
            CompletePlayers, RouletteChance)
DESCRIPTION(RaidsTable::Level::Spawn, Enemies)
DESCRIPTION(RaidsTable::Level::WaveSpawn, Enemies)
DESCRIPTION(RaidsTable::Level, NOTE(Name, RowNameNote), HPModifier, DamageModifier, Spawns, WaveSpawns,
            FlamethrowerDamage, TriggersDamage, SawSpeed, LevelObjectsConfig, GateOpenedEffectName,
            WaveSpawnCooldown, WaveFastSpawn, WaterEffect, SpecialTutorialQueue)
DESCRIPTION(RaidsTable::Reward, Archetype, ArchetypeHard, ArchetypeNightmare, LinkToReward1, LinkToReward2,
            LinkToReward3, Stage, Gems, GoldenKey, ObsidianKey, Energy)
DESCRIPTION(RaidsTable::Drop, Type, Mob, Count, Pool)
DESCRIPTION(RaidsTable::ExtraReward, NOTE(Name, RowNameNote), RaidName, LevelIndex, Difficulty, Reward,
            PropPercent)
DESCRIPTION(RaidsTable, NOTE(Chapters, "Raids"), NOTE(Stages, "RaidStages"), NOTE(Levels, "Levels"),
            NOTE(Rewards, "RaidRewards"), NOTE(StartDrop, "StartDrop"), NOTE(ExtraRewards, "RaidExtraReward"),
            NOTE(RaidsDrop, "RaidsDrop"))
DESCRIPTION(RaidsConfiguration::Raid, Index, Name, Image, StagesNormal, StagesHard, Archetype, ArchetypeHard,
            ArchetypeNightmare, HardConditions, NightmareConditions, Experience, MaximumLevel, DropItems,
            DropMaterials, DropTablets, DropItemsHard, DropMaterialsHard, DropTabletsHard, DropItemsNightmare,
            DropMaterialsNightmare, DropTabletsNightmare, EnergyRequired, DropMultiplier, Debug,
            TriesWithoutHelp, HelpIncreaseAfterTry, AbilityHelpModifier, EnemyHPMultiplier,
            EnemyDamageMultiplier, StagesNeededForTry, SpecialScaleDebugIndex, Localization,
            LocalizationDescription, GemsPriceForRerollAbility, LeaderboardsNormalMultiplier,
            LeaderboardsHardMultiplier, LeaderboardsNormalTargetDuration, LeaderboardsHardTargetDuration)
DESCRIPTION(RaidsConfiguration::StageReward, Stage, LinkToReward1, LinkToReward2, LinkToReward3)
DESCRIPTION(RaidsConfiguration::RaidReward, Archetype, Rewards)
DESCRIPTION(RaidsConfiguration, Raids, Levels, Rewards, StartingDrop, RaidsDrop, RaidExtraReward)
DESCRIPTION(RaidRouletteRewardsTable::RaidRouletteReward, NOTE(Name, RowNameNote), RaidName, SoftSmall,
            SoftMedium, MaterialsMedium, MaterialsBig, Hard, Difficulty)
DESCRIPTION(RaidRouletteRewardsTable, NOTE(Rewards, "RaidRouletteRewards"))
DESCRIPTION(RaidRouletteRewardConfiguration, RaidRouletteReward)

void RaidsConfiguration::Derive() {
    // Drops the pointers of an earlier call, so that a repeated Derive can't leave entries for
    // raids that are gone. With no raids the lookup just stays empty; LogicalConfiguration::Derive
    // is what rejects that case.
    RaidsLookup.clear();
    // The reference is essential: the loop edits the raid in place and stores its address, and a
    // copy would be gone after each round.
    for (Raid& raid : Raids) {
        // A throw here leaves the lookup holding only the raids before the nameless one.
        if (raid.Name.empty()) throw engine::GameError("A raid has no Name");
        // Turning "no limit" into the largest int32_t lets a plain comparison with the maximum
        // work without a special case: 0 and -5 both become 2147483647, while 12 stays 12. Running
        // it again changes nothing.
        if (raid.MaximumLevel <= 0) raid.MaximumLevel = INT32_MAX;
        // The key is what RowKey makes of the name, so a search must pass its name through RowKey
        // too. For raids with equal keys, their order in Raids matters, and the later one still
        // remains in Raids.
        RaidsLookup.Add(RowKey(raid.Name), &raid);
    }
}

}  // namespace configuration
