#pragma once
#include <vector>

#include "configuration/view/Asset.h"
#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"
#include "engine/render/Material.h"

namespace configuration {

// How one kind of projectile looks and sounds. Drawn as instances, without scene objects.
struct InstancedProjectileView {
    std::string Name;

    LookAsset ProjectileMesh;
    engine::Material ProjectileMaterial;
    glm::vec3 ProjectileAspectScale{1};
    glm::vec3 ProjectileRotation{0};  // degrees
    std::string ProjectileVFX;

    LookAsset TrailMesh;
    engine::Material TrailMaterial;
    glm::vec3 TrailAspectScale{1};
    glm::vec3 TrailRotation{0};  // degrees
    std::string TrailVFX;
    TemplateAsset BuiltInTrail;  // has a TrailRenderer

    bool DrawShadow = false;  // a flat blob
    bool Draw3DShadow = false;
    float ShadowScale = 1;

    std::string ObstacleHitEffect, TargetHitEffect;
    glm::vec3 AngularSpeed{0};  // degrees per second
    bool FixedAngle = false;    // doesn't turn to where it flies
    bool UseFixedScale = false;
    std::string ShotSound, ObstacleHitSound, TargetHitSound;
};

struct ProjectilesViewConfiguration {
    InstancedProjectileView DefaultInstanced;
    std::vector<InstancedProjectileView> Instanced;

    LookAsset ShadowBlobMesh;
    engine::Material ShadowBlobMaterial;
    glm::vec3 ShadowBlobRotation{0};                                       // degrees
    float ShadowBlobRelativeScaleFrom = 0, ShadowBlobRelativeScaleTo = 0;  // of the projectile's size
    std::string DefaultObstacleHitEffect = "cartoony_punch_light";

    // By name, in any letter case; the default one when there is none.
    const InstancedProjectileView& GetInstancedView(std::string_view name) const;

    void Derive();

private:
    engine::OrderedMap<std::string, std::size_t> _byName;  // positions in `Instanced`
};

DESCRIBED(InstancedProjectileView)
DESCRIBED(ProjectilesViewConfiguration)

}  // namespace configuration
