#pragma once

namespace game {

// Makes the components that figures are hit and pushed by known to templates.
void RegisterCombatComponents();

}  // namespace game
