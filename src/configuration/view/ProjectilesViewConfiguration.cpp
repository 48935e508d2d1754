/*
 * Describes the projectile records and keeps an index from the RowKey of a name to its position in
 * Instanced. Derive builds the index once the list is filled, and GetInstancedView searches it;
 * before that the index is empty and any name gives DefaultInstanced.
 */
#include "configuration/view/ProjectilesViewConfiguration.h"

#include "configuration/rules/RowKey.h"
#include "configuration/view/SpriteSet.h"

namespace configuration {

DESCRIPTION(InstancedProjectileView, Name, ProjectileMesh, ProjectileMaterial, ProjectileAspectScale,
            ProjectileRotation, NOTE(ProjectileVFX, "effect"), TrailMesh, TrailMaterial, TrailAspectScale,
            TrailRotation, NOTE(TrailVFX, "effect"), BuiltInTrail, DrawShadow, Draw3DShadow, ShadowScale,
            NOTE(ObstacleHitEffect, "effect"), NOTE(TargetHitEffect, "effect"), AngularSpeed, FixedAngle,
            UseFixedScale, NOTE(ShotSound, "sound"), NOTE(ObstacleHitSound, "sound"),
            NOTE(TargetHitSound, "sound"))
DESCRIPTION(ProjectilesViewConfiguration, DefaultInstanced, Instanced, ShadowBlobMesh, ShadowBlobMaterial,
            ShadowBlobRotation, ShadowBlobRelativeScaleFrom, ShadowBlobRelativeScaleTo,
            NOTE(DefaultObstacleHitEffect, "effect"))

const InstancedProjectileView& ProjectilesViewConfiguration::GetInstancedView(std::string_view name) const {
    const auto* position = _byName.Find(RowKey(name));
    // The result refers into this configuration, so it must not be kept across a change of
    // Instanced.
    return position ? Instanced[*position] : DefaultInstanced;
}

// Has to run again after any change to Instanced. Clearing first keeps positions of an earlier
// list from staying behind.
void ProjectilesViewConfiguration::Derive() {
    _byName.clear();
    for (std::size_t i = 0; i < Instanced.size(); ++i) _byName.Add(RowKey(Instanced[i].Name), i);
}

}  // namespace configuration
