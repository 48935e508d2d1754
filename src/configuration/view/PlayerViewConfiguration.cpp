/*
 * Lists the members of the hero configuration, by which the reader finds them in the file. A NOTE
 * marks a string as the name of an entry elsewhere: after reading, "effect" names are sought among
 * the visual effects and "projectile" names among the instanced projectiles, and a missing one is
 * reported. Strings without a NOTE, such as MoveAnimId, are taken as they are.
 */
#include "configuration/view/PlayerViewConfiguration.h"

namespace configuration {

DESCRIPTION(PlayerWeaponViewConfiguration::WeaponView, Name, WeaponMesh, WeaponMaterial, Position, Rotation,
            Scale, UseRightHand, AnimationType)
DESCRIPTION(PlayerWeaponViewConfiguration, NOTE(SpawnBulletEffect, "effect"), SpawnBulletEffectScale, Weapons)
DESCRIPTION(PlayerViewConfiguration, DefaultPlayerView, PlayerViews, HealthBar, PlayerWeaponConfig,
            MoveAnimId, ShootingAnimId, ShootingSpeedAnimId, DeadAnimId, HpBarHeightOffset,
            NOTE(SphereBoltProjectile, "projectile"), NOTE(SphereFireProjectile, "projectile"),
            NOTE(SphereIceProjectile, "projectile"), NOTE(SpherePoisonProjectile, "projectile"),
            NOTE(SwordBoltProjectile, "projectile"), NOTE(SwordFireProjectile, "projectile"),
            NOTE(SwordIceProjectile, "projectile"), NOTE(SwordPoisonProjectile, "projectile"),
            NOTE(ShieldProjectile, "projectile"), NOTE(DeathNovaProjectileView, "projectile"),
            RotatingThingsHeight, NavigationPointOffset, NOTE(DefaultGroundEffect, "effect"),
            NOTE(DefaultWalkEffect, "effect"), NOTE(SpawnEffect, "effect"), NOTE(FlameAuraEffect, "effect"),
            WalkEffectPeriod, PlayerDwarfScale, PlayerGiantScale, LogPlayerInfo)

}  // namespace configuration
