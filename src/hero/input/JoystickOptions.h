#pragma once

namespace game {

// What the player has chosen about the stick. Remembered on the device.
class JoystickOptions {
public:
    static constexpr const char* Key = "JOYSTICK_FOLLOW";

    // Whether the stick's base trails a finger that leaves its circle, as it does until somebody says no.
    static bool Follow();
    static void SetFollow(bool follow);
};

}  // namespace game
