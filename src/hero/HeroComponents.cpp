/*
 * Adds the stick, pet and player view types to the engine's component registry, each under its own
 * class name.
 */
#include "hero/HeroComponents.h"

#include "engine/scene/ComponentTypes.h"
#include "hero/PlayerView.h"
#include "hero/input/JoystickView.h"
#include "hero/pets/PetView.h"

namespace game {

void RegisterHeroComponents() {
    using engine::ComponentTypes;
    ComponentTypes::Add<JoystickView>("JoystickView");
    ComponentTypes::Add<PetView>("PetView");
    ComponentTypes::Add<PlayerView>("PlayerView");
}

}  // namespace game
