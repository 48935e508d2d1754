#pragma once
#include <string>

#include "profile/Award.h"

namespace game {

class IGameCtx;

// "500 coins · 20 gems". Those whose picture says it all are left out.
std::string InWords(const IGameCtx& game, const Awards& awards);

}  // namespace game
