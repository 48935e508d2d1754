#pragma once
#include "engine/animation/Animator.h"
#include "engine/physics/CharacterController.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"

namespace game {

// On a pet's object, beside its body.
class PetView : public engine::Component {
public:
    engine::Handle<engine::CharacterController> CharacterController;
    engine::Handle<engine::Animator> Animator;
    engine::Handle<engine::SceneObject> ProjectileSpawn;  // optional

    float NormalizedAttackTime = 0.5f;  // when in the attack clip the shot leaves
    float SpeedIdle = 1, SpeedMovement = 1;
    std::string AttackClip = "attack_01";
    // Parameters of the animator.
    std::string SpeedIdleParameter = "SpeedIdle", SpeedAttackParameter = "SpeedAttack",
                SpeedMovementParameter = "SpeedMovement", MoveParameter = "Move", AttackParameter = "Attack";
};
COMPONENT(PetView, CharacterController, Animator, NOTE(ProjectileSpawn, "optional"), NormalizedAttackTime,
          SpeedIdle, SpeedMovement, AttackClip, SpeedIdleParameter, SpeedAttackParameter,
          SpeedMovementParameter, MoveParameter, AttackParameter)

}  // namespace game
