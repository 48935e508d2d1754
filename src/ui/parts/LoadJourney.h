#pragma once
#include "run/JourneyStart.h"
#include "services/IRootCtx.h"
#include "ui/window/IMainMenuCtx.h"

namespace game {

// Leaves the menu for a run, behind the loader.
inline void LoadJourney(IMainMenuCtx& menu, JourneyStart start) {
    menu.GameCtx().RootCtx().ShowLoader().Then([menu = framework::Self(&menu), start = std::move(start)](
                                                   framework::Unit) { menu->StartJourney(start); });
}

}  // namespace game
