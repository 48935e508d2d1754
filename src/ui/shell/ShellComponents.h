#pragma once

namespace game {

// Makes the components of the shell known to scenes and layouts.
void RegisterShellComponents();

}  // namespace game
