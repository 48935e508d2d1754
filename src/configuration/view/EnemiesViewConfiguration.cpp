/*
 * Describes the fields of the look that enemies share, for code that goes through them by their
 * description.
 */
#include "configuration/view/EnemiesViewConfiguration.h"

namespace configuration {

// The list is kept by hand in the order of the struct, so a new field has to be added here too.
// The fields that name an effect are plain strings, which say nothing of what they refer to; the
// note "effect" tells it. Meshes and templates need none, as their types already say it.
DESCRIPTION(EnemiesViewConfiguration, HealthBarCommon, HealthBarHeroic, HealthBarSuper, HealthBarElite,
            DefaultHighlight, HeroicHighlight, SuperHighlight, EliteHighlight, ProjectileShadowMesh,
            ProjectileShadowMaterial, NOTE(SplashVFX, "effect"), HealingItemMesh, HealingItemMaterial,
            HealingItemScale, BigHealingItemMesh, BigHealingItemMaterial, BigHealingItemScale,
            HealingItemRotationSpeed, TrajectoryMesh, TrajectoryMaterial, TrajectoryWidth,
            NOTE(TrajectoryDestinationVFX, "effect"), FreezeMesh, FreezeMaterial, BoltDuration, BoltMesh,
            BoltMaterial, BoltMeshWidth, NOTE(BoltHitEffect, "effect"), BoltHitEffectDuration,
            NOTE(FlameEffect, "effect"), NOTE(PoisonEffect, "effect"), NOTE(FreezeEffect, "effect"),
            NOTE(RewardItemEffect, "effect"), NOTE(DefaultEnemyDeathEffect, "effect"),
            NOTE(DefaultEnemyHitEffect, "effect"), BounceScaleAxis, BounceScaleCurve, BouncePushCurve,
            DroppedRewardItemsFrom, DroppedRewardItemsTo, DroppedRewardSpreadTime, DroppedRewardsSpreadHeight,
            DebugFlameJet, LairMesh, LairMaterial)

}  // namespace configuration
