#pragma once
#include <string>

#include "configuration/view/EnemiesViewConfiguration.h"
#include "engine/animation/Animator.h"
#include "engine/physics/CharacterController.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "run/IEnemyMarks.h"
#include "run/hits/HitHandler.h"
#include "run/hits/PushableHandlerBehaviour.h"

namespace game {

// On the outermost object of an enemy's template: its parts, and what is particular to this kind of enemy.
// Lengths in metres, times in seconds.
class EnemyView final : public engine::Component, public IEnemyMarks {
public:
    // When things happen in his clips, as shares of their length, and how fast he plays them.
    struct AnimatorSettings {
        float DieSpeed = 1, MovementSpeed = 1, JumpSpeed = 1, ChaseSpeed = 1;
        double NormalizedAttackTime = 0.5;
        bool HitAllowed = true;  // flinches
    };

    engine::Handle<engine::CharacterController> CharacterController;  // what walks
    engine::Handle<engine::CapsuleCollider> HitBox;                   // what is hit, as wide as he looks
    engine::Handle<engine::MeshRenderer> Renderer;
    engine::Handle<engine::Animator> Animator;
    engine::Handle<game::HitHandler> HitHandler;
    engine::Handle<PushableHandlerBehaviour> PushableHandler;
    engine::Handle<engine::SceneObject> HPBarPivot;            // also of the numbers above him
    engine::Handle<engine::SceneObject> ProjectileSpawnPoint;  // where most of his shots begin
    AnimatorSettings AnimationSettings;

    // How far above the ground he feels for obstacles and for the hero, and where arrows stick in him.
    float ObstacleCheckHeight = 0.5f, NearbyPlayerCheckHeight = 0.5f, BulletLandedHeight = 0.5f;
    float HpBarHeightOffset = 22;  // units of the screen
    float TargetMarkerSize = 1, FreezeMarkerSize = 1;
    float VFXScale = 1;  // of what is placed on him, compared with his body

    std::string HitEffect, HitEffectCritical, DeadSound;  // empty: as all enemies
    glm::vec3 HitEffectOffset{0, 0.5f, 0};
    std::string TeleportationVFX = "spin_portal_blue";
    // Once he has lost this share of his health he vanishes, and arrives elsewhere. 0: never.
    float VanishesAtLoss = 0;

    // How he shakes when he is hit.
    bool UseDefaultBounceSettings = true, UseScaleBounce = true, UsePushableBounce = true;
    configuration::EffectAxis BounceScaleAxis = configuration::EffectAxis::Default;
    engine::Curve BounceScaleCurve;

    float TargetMarkerScale() const override { return TargetMarkerSize; }
    float FreezeMarkerScale() const override { return FreezeMarkerSize; }
    float Lift() const override { return Animator ? Animator->Owner().LocalPosition().y : 0; }

    // Of the template, before abilities of the hero widen his hit box.
    float HitRadius() const { return _hitRadius; }                    // as wide as he looks
    float MeleeRadius() const { return _hitRadius + 0.2f; }           // within it he hurts the hero
    float ObstacleCheckRadius() const { return 0.9f * _roomRadius; }  // walls beside him don't count
    float VFXRadius() const { return _hitRadius * VFXScale; }

protected:
    void OnCreated() override;

private:
    float _roomRadius = 0, _hitRadius = 0;
};

DESCRIBE(EnemyView::AnimatorSettings, DieSpeed, MovementSpeed, JumpSpeed, ChaseSpeed, NormalizedAttackTime,
         HitAllowed)
COMPONENT(EnemyView, CharacterController, NOTE(HitBox, "optional"), Renderer, NOTE(Animator, "optional"),
          HitHandler, NOTE(PushableHandler, "optional"), NOTE(HPBarPivot, "optional"),
          NOTE(ProjectileSpawnPoint, "optional"), AnimationSettings, ObstacleCheckHeight,
          NearbyPlayerCheckHeight, BulletLandedHeight, HpBarHeightOffset, TargetMarkerSize, FreezeMarkerSize,
          VFXScale, HitEffect, HitEffectCritical, DeadSound, HitEffectOffset, TeleportationVFX,
          VanishesAtLoss, UseDefaultBounceSettings, UseScaleBounce, UsePushableBounce, BounceScaleAxis,
          BounceScaleCurve)

}  // namespace game
