/*
 * Registers the enemy's view under the name "EnemyView", then the animator behaviours of enemies.
 */
#include "enemies/EnemyComponents.h"

#include "enemies/EnemyView.h"
#include "enemies/figure/EnemyAnimatorBehaviours.h"
#include "enemies/figure/FixedAnglePart.h"
#include "engine/scene/ComponentTypes.h"

namespace game {

void RegisterEnemyComponents() {
    engine::ComponentTypes::Add<EnemyView>("EnemyView");
    RegisterEnemyAnimatorBehaviours();
}

}  // namespace game
