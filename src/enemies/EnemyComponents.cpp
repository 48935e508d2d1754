#include "enemies/EnemyComponents.h"

#include "enemies/EnemyView.h"
#include "engine/scene/ComponentTypes.h"

namespace game {

void RegisterEnemyComponents() { engine::ComponentTypes::Add<EnemyView>("EnemyView"); }

}  // namespace game
