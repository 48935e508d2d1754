#pragma once
#include <string>

#include "engine/animation/Animator.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"

namespace game {

// A trap that breathes fire from time to time, along the forward direction of its spawn point.
class FlamethrowerView : public engine::Component {
public:
    engine::Handle<engine::Animator> Animator;
    engine::Handle<engine::SceneObject> ProjectileSpawnPoint;
    std::string ProjectileBehaviour = "flamethrower_trap", ProjectileView = "flamethrower_trap";  // rows
    float AttackAnimationSpeed = 1;
    std::string AttackSpeedAnimationName = "AttackSpeed", AttackAnimationName = "Attack";  // parameters
};
COMPONENT(FlamethrowerView, Animator, ProjectileSpawnPoint, ProjectileBehaviour, ProjectileView,
          AttackAnimationSpeed, AttackSpeedAnimationName, AttackAnimationName)

}  // namespace game
