#pragma once

namespace game {

// Makes the components of enemies known to templates and animators.
void RegisterEnemyComponents();

}  // namespace game
