#pragma once

namespace game {

void RegisterAdventureComponents();

}  // namespace game
