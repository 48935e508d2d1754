#pragma once
#include "ui/screen/IMainScreenCtx.h"
#include "ui/window/ShortNames.h"

namespace game {

// About so many, a fifth more or less: "x80-120"; empty for one.
std::string RangeAround(std::int32_t count);

// The energy that a run through the selected chapter takes, red while there is too little.
void ShowEnergyPrice(const IGameCtx& game, Text price);

// Tokens that the player has, of those that a run takes: "3/1". The button rests while there are too few.
void ShowTokenPrice(Scope& scope, const IMainScreenCtx& main, Text price, Button pays);

}  // namespace game
