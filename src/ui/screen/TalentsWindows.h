#pragma once
#include "configuration/rules/TalentKinds.h"
#include "services/IWindow.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

// A talent that was just bought. Levels before and after; `maximum` is the highest.
Window<> TalentWindow(IMainScreenCtx& main, configuration::Talent talent, std::int32_t from, std::int32_t to,
                      std::int32_t maximum);
// Tells how many coins an old player has got for the talents that are no more.
Window<> TalentsMigrationWindow(IMainScreenCtx& main, std::int32_t compensation);

}  // namespace game
