#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "configuration/rules/FightKinds.h"
#include "configuration/rules/ValueTypes.h"
#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

struct HeartsRewardSettings {
    float Probability = 0;
    IntegerInterval Count;
};

struct SpawnOnHPSettings {
    float HP = 0;  // share of the enemy's health
    std::vector<std::string> Spawns;
};

// Enemies with their attacks, movements and drops.
struct EnemiesTable {
    using HeartsRewardSettings = configuration::HeartsRewardSettings;
    using SpawnOnHPSettings = configuration::SpawnOnHPSettings;

    // The lists from `AttackDamage` to `ProjectilesCount` hold one value per entry of `Attack`, the movement
    // lists one per entry of `Movement`. A shorter list gives its last value to the remaining entries.
    struct Enemy {
        std::string Name;
        std::string Tag;  // where he lives; tools list enemies by it
        StringsWithWeight Attack;
        std::vector<FloatInterval> AttackDamage;
        std::vector<float> AttackTime;
        std::vector<int32_t> AttacksCount;
        std::vector<float> CastTime;
        std::vector<float> AimedFreezeDuration;
        std::vector<std::string> ProjectileBehaviour;
        std::vector<std::string> ProjectileView;
        std::vector<std::string> AttackPostEffect;
        std::vector<int32_t> AttackAnimationIndex;
        std::vector<int32_t> AnimateSingleShot{0};   // not 0: animates every single shot
        std::vector<int32_t> ProjectilesCount{1};    // per shot
        std::vector<std::string> BehaviourSequence;  // fixed order of behaviours, when given
        StringsWithWeight Movement;
        std::vector<float> MovementTime;
        std::vector<float> MovementSpeed;
        std::string View;
        int32_t InitialHP = 500;
        FloatInterval MeleeDamage;  // on contact
        EnemyType Type = EnemyType::Solid;
        bool IgnoreHeadShots = false;
        bool IgnoreFreeze = false;
        float PushableFactor = 1;
        std::vector<AdditionalDamageTarget> Tags;
        std::optional<HeartsRewardSettings> HeartsReward;
        std::optional<HeartsRewardSettings> BigHeartsReward;
        std::vector<std::string> SpawnAfterDeath;
        std::string SpawnAfterSuicide;
        std::optional<SpawnOnHPSettings> SpawnOnHP;
        bool HPBarPriority = false;
        float HardModeWeight = 0;  // of its strong grade on hard difficulty
        std::string OnDeadPostEffects;
        float SuicideRadius = 0;
        bool SuicideOnKill = false;
        float SuicideTimer = 0;
        float TelegraphWidth = 1;              // radius of the marks where his shots will land, metres
        float DirectionTelegraphWidth = 0.1f;  // of the lines that they will take; charges show their own
        std::string TrajectoryTelegraphVFX;
    };

    struct Attack {
        std::string Name;
        std::string Archetype;    // one of enemies/Archetypes.h, in exactly these letters, or None
        float SpreadSector = 90;  // degrees, as all angles
        float SpreadDeadSector = 5;
        float SpreadWavesDelay = 0.2f;
        int32_t SpreadWaves = 1;
        float ChargeSpeed = 24;
        float ChargeDistance = 8;
        float ChargeTriggerDistance = 8;
        bool DirectionTelegraph = false;
        bool TrajectoryTelegraph = false;
        float PlayerZoneRadius = 1;
        std::vector<float> AttackAngles{0, 90, 180, 270};
        float WhirlwindSpeed = 10;
        float WhirlwindAngularSpeed = 30;
        float SpreadDepthRandomOffset = 0;
        float SpreadSpawnPointRandomOffset = 0;
        FloatInterval PinpointWidth;
        FloatInterval PinpointLength;
    };

    struct AttackPostEffect {
        std::string Name;
        std::string Archetype;  // one of combat/projectiles/Archetypes.h, in exactly these letters
        float SplashRadius = 0;
        float DamageZoneRadius = 0;
        float DamageZoneDuration = 0;
        std::string VFX;
        std::string Projectile;  // behaviour of the shrapnel
        std::string ProjectileView;
        float RandomCoof = 0;  // random spread of the shrapnel
        float Radius = 0;
        int32_t ProjectileAmount = 0;
        std::string NextPostEffect;
        std::string Sound;
        std::string SpawnEnemy;
    };

    struct Movement {
        std::string Name;
        std::string Archetype;  // one of enemies/Archetypes.h, or None
        FloatInterval WalkRotateAfter;
        FloatInterval WalkRotateDelay;
        FloatInterval WalkToPlayerRetreatDuration;
        float WalkToPlayerTriggerDistance = 0;
        bool JumpTargetPlayer = false;
        FloatInterval TeleportRadius;
        float TeleportToPlayerMinDistance = 0;
        bool TeleportEnsureCovered = false;
        float MaxAngularSpeed = -1;  // negative for none
    };

    struct HidesDrop {
        int32_t Raid = 0;
        std::string Enemy;
        std::string Hide;
        float Probability = 0;
        IntegerInterval Count{1, 1};
    };

    std::vector<Enemy> Enemies;
    std::vector<Attack> Attacks;
    std::vector<AttackPostEffect> AttackPostEffects;
    std::vector<Movement> Movements;
    std::vector<HidesDrop> Hides;
};

struct EnemiesConfiguration {
    engine::OrderedMap<std::string, EnemiesTable::Enemy> Enemies;
    engine::OrderedMap<std::string, EnemiesTable::Attack> Attacks;
    engine::OrderedMap<std::string, EnemiesTable::AttackPostEffect> AttackPostEffects;
    engine::OrderedMap<std::string, EnemiesTable::Movement> Movements;
    std::vector<EnemiesTable::HidesDrop> HidesDrop;
};

DESCRIBED(HeartsRewardSettings)
DESCRIBED(SpawnOnHPSettings)
DESCRIBED(EnemiesTable::Enemy)
DESCRIBED(EnemiesTable::Attack)
DESCRIBED(EnemiesTable::AttackPostEffect)
DESCRIBED(EnemiesTable::Movement)
DESCRIBED(EnemiesTable::HidesDrop)
DESCRIBED(EnemiesTable)
DESCRIBED(EnemiesConfiguration)

}  // namespace configuration
