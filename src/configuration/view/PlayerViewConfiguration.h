/*
 * Holds the plain data for showing the heroes: their templates, the weapons in their hands, the
 * animator parameters, and the effects and projectiles around them. The values set here are the
 * defaults that stay when the file doesn't give a member. Templates and looks are assets that can
 * be listed for loading, while effects and projectiles are strings that refer to entries of other
 * records.
 */
#pragma once
#include <vector>

#include "configuration/view/Asset.h"
#include "engine/core/Describe.h"
#include "engine/render/Material.h"

namespace configuration {

enum class WeaponAnimationType { Bow, Boomerang, Crossbow };

struct PlayerWeaponViewConfiguration {
    struct WeaponView {
        std::string Name;
        LookAsset WeaponMesh;
        engine::Material WeaponMaterial;
        glm::vec3 Position{0}, Rotation{0}, Scale{1};  // in the hand; rotation in degrees
        bool UseRightHand = false;
        WeaponAnimationType AnimationType = WeaponAnimationType::Bow;
    };

    // Name of a visual effect. Empty means that none is mentioned, and then nothing is checked.
    std::string SpawnBulletEffect;
    float SpawnBulletEffectScale = 1;
    std::vector<WeaponView> Weapons;
};

// The heroes and what flies around them. Lengths are metres.
struct PlayerViewConfiguration {
    TemplateAsset DefaultPlayerView;
    std::vector<TemplateAsset> PlayerViews;  // the rules know them by name
    TemplateAsset HealthBar;
    PlayerWeaponViewConfiguration PlayerWeaponConfig;

    // Parameters of the heroes' animators.
    std::string MoveAnimId, ShootingAnimId, ShootingSpeedAnimId = "ShootingSpeed", DeadAnimId = "Dead";

    int32_t HpBarHeightOffset = 0;
    // Names of entries in ProjectilesViewConfiguration::Instanced. They are checked when the whole
    // file has been read, so the projectiles may stand after the heroes in it.
    std::string SphereBoltProjectile, SphereFireProjectile, SphereIceProjectile, SpherePoisonProjectile;
    std::string SwordBoltProjectile, SwordFireProjectile, SwordIceProjectile, SwordPoisonProjectile;
    std::string ShieldProjectile, DeathNovaProjectileView;
    float RotatingThingsHeight = 0.5f;
    float NavigationPointOffset = 2;

    std::string DefaultGroundEffect, DefaultWalkEffect, SpawnEffect, FlameAuraEffect = "fire_aura";
    float WalkEffectPeriod = 0;                        // seconds
    float PlayerDwarfScale = 0, PlayerGiantScale = 0;  // times the normal size
    bool LogPlayerInfo = false;
};

DESCRIBE_ENUM(WeaponAnimationType, Bow, Boomerang, Crossbow)
DESCRIBED(PlayerWeaponViewConfiguration::WeaponView)
DESCRIBED(PlayerWeaponViewConfiguration)
DESCRIBED(PlayerViewConfiguration)

}  // namespace configuration
