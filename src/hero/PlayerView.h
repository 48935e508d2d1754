#pragma once
#include "configuration/view/PlayerViewConfiguration.h"
#include "engine/animation/Animator.h"
#include "engine/physics/CharacterController.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "run/hits/HitHandler.h"

namespace game {

// On the hero's object, beside his collider: exits and the like know the hero by it.
class PlayerView : public engine::Component {
public:
    // In the attack clips of his animators: the shot leaves.
    static constexpr const char* ShotEvent = "TriggerAttack";

    engine::Handle<engine::CharacterController> CharacterController;  // its object is the hero's place
    engine::Handle<engine::Animator> Animator;
    engine::Handle<game::HitHandler> HitHandler;
    engine::Handle<engine::MeshRenderer> Renderer;             // his figure; flashes when he is hurt
    engine::Handle<engine::SceneObject> HighlightPoint;        // the arrow at his feet
    engine::Handle<engine::SceneObject> HPBarPivot;            // also of the numbers above him
    engine::Handle<engine::SceneObject> ProjectileSpawnPoint;  // where a shot flashes

    std::string HealEffect, HealEffectBloodthrist;  // visual effects; the second for what a kill heals
    glm::vec3 HealEffectOffset{0};
    std::string SoundDeath, DamageReceivedSound = "damage_received";

    // By configuration::WeaponAnimationType.
    std::string BowAnimator, BoomerangAnimator, CrossbowAnimator;

    // When in the attack clip the shot leaves, from 0 to 1. Set by EquipWeapon.
    float AttackNormalizedPoint = 0.5f;
};
COMPONENT(PlayerView, CharacterController, Animator, HitHandler, NOTE(Renderer, "optional"), HighlightPoint,
          HPBarPivot, ProjectileSpawnPoint, HealEffect, HealEffectBloodthrist, HealEffectOffset, SoundDeath,
          DamageReceivedSound, BowAnimator, BoomerangAnimator, CrossbowAnimator)

// Puts the weapon into his hand, in place of the one before, and lets him move as it is used.
void EquipWeapon(PlayerView& player, const configuration::PlayerWeaponViewConfiguration::WeaponView& weapon);
// The view of that name, else the first one; null when there is none at all.
const configuration::PlayerWeaponViewConfiguration::WeaponView* FindWeaponView(
    const configuration::PlayerWeaponViewConfiguration& weapons, std::string_view name);

}  // namespace game
