#pragma once
#include "engine/scene/ComponentTypes.h"

namespace game {

// Makes the button beside it close the window that it lies in.
class ClosesWindow final : public engine::Component {};
COMPONENT(ClosesWindow)

}  // namespace game
