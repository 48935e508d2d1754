/*
 * Describes the fields of enemies, attacks, post effects, movements and hide drops, and of the
 * table and configuration that hold them. It contains data descriptions only: the links between
 * rows, such as NextPostEffect of a post effect, are plain texts that nothing here resolves or
 * checks.
 */
#include "configuration/rules/Enemies.h"

#include "configuration/rules/RowNote.h"

namespace configuration {

// These two settings are the types of the HeartsReward, BigHeartsReward and SpawnOnHP fields of an
// enemy. EnemiesTable only has aliases for them, so one description covers both spellings. Further
// down, HidesDrop is the one row type without a Name and so without RowNameNote; the configuration
// keeps such rows in a list instead of a map. Their list is called Hides in the table, where the
// note gives "HidesDrop", and HidesDrop in the configuration.
DESCRIPTION(HeartsRewardSettings, Probability, Count)
DESCRIPTION(SpawnOnHPSettings, HP, Spawns)
DESCRIPTION(EnemiesTable::Enemy, NOTE(Name, RowNameNote), Tag, Attack, AttackDamage, AttackTime, AttacksCount,
            CastTime, AimedFreezeDuration, ProjectileBehaviour, ProjectileView, AttackPostEffect,
            AttackAnimationIndex, AnimateSingleShot, ProjectilesCount, BehaviourSequence, Movement,
            MovementTime, MovementSpeed, View, InitialHP, MeleeDamage, Type, IgnoreHeadShots, IgnoreFreeze,
            PushableFactor, Tags, HeartsReward, BigHeartsReward, SpawnAfterDeath, SpawnAfterSuicide,
            SpawnOnHP, HPBarPriority, HardModeWeight, OnDeadPostEffects, SuicideRadius, SuicideOnKill,
            SuicideTimer, TelegraphWidth, DirectionTelegraphWidth, TrajectoryTelegraphVFX)
DESCRIPTION(EnemiesTable::Attack, NOTE(Name, RowNameNote), Archetype, SpreadSector, SpreadDeadSector,
            SpreadWavesDelay, SpreadWaves, ChargeSpeed, ChargeDistance, ChargeTriggerDistance,
            DirectionTelegraph, TrajectoryTelegraph, PlayerZoneRadius, AttackAngles, WhirlwindSpeed,
            WhirlwindAngularSpeed, SpreadDepthRandomOffset, SpreadSpawnPointRandomOffset, PinpointWidth,
            PinpointLength)
DESCRIPTION(EnemiesTable::AttackPostEffect, NOTE(Name, RowNameNote), Archetype, SplashRadius,
            DamageZoneRadius, DamageZoneDuration, VFX, Projectile, ProjectileView, RandomCoof, Radius,
            ProjectileAmount, NextPostEffect, Sound, SpawnEnemy)
DESCRIPTION(EnemiesTable::Movement, NOTE(Name, RowNameNote), Archetype, WalkRotateAfter, WalkRotateDelay,
            WalkToPlayerRetreatDuration, WalkToPlayerTriggerDistance, JumpTargetPlayer, TeleportRadius,
            TeleportToPlayerMinDistance, TeleportEnsureCovered, MaxAngularSpeed)
DESCRIPTION(EnemiesTable::HidesDrop, Raid, Enemy, Hide, Probability, Count)
DESCRIPTION(EnemiesTable, NOTE(Enemies, "Enemies"), NOTE(Attacks, "Attacks"),
            NOTE(AttackPostEffects, "AttackPostEffects"), NOTE(Movements, "Movements"),
            NOTE(Hides, "HidesDrop"))
DESCRIPTION(EnemiesConfiguration, Enemies, Attacks, AttackPostEffects, Movements, HidesDrop)

}  // namespace configuration
