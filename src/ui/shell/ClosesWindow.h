#pragma once
#include "engine/scene/Component.h"

namespace game {

// Makes the button beside it close the window that it lies in.
class ClosesWindow final : public engine::Component {};

}  // namespace game
