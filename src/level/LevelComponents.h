#pragma once

namespace game {

// Makes the components that rooms are built with known to templates.
void RegisterLevelComponents();

}  // namespace game
