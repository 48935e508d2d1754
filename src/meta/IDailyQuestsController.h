#pragma once
#include "configuration/rules/Enumerations.h"

namespace game {

class IDailyQuestsController {
public:
    virtual ~IDailyQuestsController() = default;

    // Counts one action of the player.
    virtual void IncrementParameter(configuration::DQParameterAmount parameter) = 0;
};

}  // namespace game
