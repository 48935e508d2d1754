#pragma once
#include <string>

#include "engine/core/Describe.h"

namespace game {

// A way that an event's run may take: through which country, and to which reward.
struct EventWay {
    std::string Tileset, Award;
};
DESCRIBE(EventWay, Tileset, Award)

}  // namespace game
