#pragma once

namespace game {

// Makes the behaviours known that states of enemies' animators name: AttackTrigger, AttackFinished, BlockHit,
// DeathFinished, JumpStart and JumpStop.
void RegisterEnemyAnimatorBehaviours();

}  // namespace game
