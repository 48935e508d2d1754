#pragma once

namespace game {

// Makes the game's own components known to scenes and layouts. Call it once, before any is read.
void RegisterAppComponents();

}  // namespace game
