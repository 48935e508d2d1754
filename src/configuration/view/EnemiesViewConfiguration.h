#pragma once
#include "configuration/view/Asset.h"
#include "engine/core/Describe.h"
#include "engine/render/Material.h"
#include "engine/tween/Curve.h"

namespace configuration {

enum class EffectAxis { Default, X, Y, Z };

// What all enemies have in common. Lengths are metres, times seconds.
struct EnemiesViewConfiguration {
    TemplateAsset HealthBarCommon, HealthBarHeroic, HealthBarSuper, HealthBarElite;
    glm::vec4 DefaultHighlight{0, 0, 0, 0};
    glm::vec4 HeroicHighlight{0.5f, 0, 1, 0.75f};
    glm::vec4 SuperHighlight{1, 0.5f, 0, 0.75f};
    glm::vec4 EliteHighlight{1, 0.5f, 0, 0.75f};

    LookAsset ProjectileShadowMesh;
    engine::Material ProjectileShadowMaterial;
    std::string SplashVFX;

    LookAsset HealingItemMesh;
    engine::Material HealingItemMaterial;
    float HealingItemScale = 1;
    LookAsset BigHealingItemMesh;
    engine::Material BigHealingItemMaterial;
    float BigHealingItemScale = 2;
    float HealingItemRotationSpeed = 1;

    LookAsset TrajectoryMesh;  // shows where a shot will go
    engine::Material TrajectoryMaterial;
    float TrajectoryWidth = 0.075f;
    std::string TrajectoryDestinationVFX;

    LookAsset FreezeMesh;
    engine::Material FreezeMaterial;

    float BoltDuration = 0;
    LookAsset BoltMesh;
    engine::Material BoltMaterial;
    float BoltMeshWidth = 0;
    std::string BoltHitEffect;
    float BoltHitEffectDuration = 0;

    std::string FlameEffect, PoisonEffect, FreezeEffect, RewardItemEffect, DefaultEnemyDeathEffect,
        DefaultEnemyHitEffect;

    // How an enemy that was hit is squeezed and pushed back, over a second.
    EffectAxis BounceScaleAxis = EffectAxis::Default;
    engine::Curve BounceScaleCurve, BouncePushCurve;

    int32_t DroppedRewardItemsFrom = 4, DroppedRewardItemsTo = 7;
    float DroppedRewardSpreadTime = 0.75f;
    float DroppedRewardsSpreadHeight = 1.5f;

    bool DebugFlameJet = false;  // draws a plate as long and wide as each jet
    LookAsset LairMesh;          // of that plate: a metre each way, around its middle
    engine::Material LairMaterial;
};

DESCRIBE_ENUM(EffectAxis, Default, X, Y, Z)
DESCRIBED(EnemiesViewConfiguration)

}  // namespace configuration
