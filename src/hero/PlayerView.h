#pragma once
#include "engine/scene/Component.h"

namespace game {

// On the hero's object, beside its collider: exits and the like know the hero by it.
class PlayerView : public engine::Component {};

}  // namespace game
