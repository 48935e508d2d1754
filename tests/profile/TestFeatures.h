#pragma once
#include "configuration/rules/LogicalConfiguration.h"

namespace game {

// Shop, packs, promotions, quests, events, leagues and the tavern: a little of each. Everything is open to a
// player who has completed nothing but the tutorial.
void AddFeatures(configuration::LogicalConfiguration& rules);

}  // namespace game
