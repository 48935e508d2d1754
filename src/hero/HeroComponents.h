#pragma once

namespace game {

// Makes the components of heroes, pets and the stick known to templates.
void RegisterHeroComponents();

}  // namespace game
