#pragma once
#include "engine/scene/ComponentTypes.h"

namespace game {

// Makes the button beside it close the window that it lies in.
class ClosesWindow final : public engine::Component {};
COMPONENT(ClosesWindow)

// On a window's layout: a tap beside it doesn't close it, as something would be lost.
class StaysOpen final : public engine::Component {};
COMPONENT(StaysOpen)

}  // namespace game
