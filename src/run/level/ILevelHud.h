#pragma once
#include "configuration/rules/PlayerAbilityId.h"
#include "engine/ui/Button.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

class JoystickView;

// What stands around a room on the screen, for those who play in it and for the windows over it.
class ILevelHud {
public:
    virtual ~ILevelHud() = default;

    virtual engine::Handle<game::JoystickView> JoystickView() const = 0;
    virtual engine::Handle<engine::Button> MenuButton() const = 0;

    // The room stands still and the menu button is gone until the result is disposed: for every window
    // of the room.
    [[nodiscard]] virtual std::shared_ptr<framework::IDisposable> HoldPause() = 0;
    virtual framework::ReadOnlyProperty<bool> Pause() const = 0;

    virtual void ShowCoins(std::int32_t coins) = 0;  // of the run
    // Tells in a line what an ability does that has just been gained.
    virtual void OnAbilityIncreased(configuration::PlayerAbilityId ability, std::int32_t level) = 0;
};

}  // namespace game
