/*
 * Keeps the choice as a number, above 0 meaning yes, and writes it only when the answer would
 * change.
 */
#include "hero/input/JoystickOptions.h"

#include "engine/services/Platform.h"

namespace game {

bool JoystickOptions::Follow() { return engine::Platform::Current().Memory.GetInt(Key, 1) > 0; }

void JoystickOptions::SetFollow(bool follow) {
    if (follow != Follow()) engine::Platform::Current().Memory.SetInt(Key, follow ? 1 : 0);
}

}  // namespace game
