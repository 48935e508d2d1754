#pragma once
#include "meta/Result.h"
#include "run/JourneyStart.h"
#include "services/IRootCtx.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

// Leaves the menu for a run, behind the loader. `pay` runs when nothing comes between it and the run: whoever
// closes the game before has lost nothing.
inline void LoadJourney(IMainScreenCtx& main, JourneyStart start, framework::Callback<Result<>()> pay) {
    main.GameCtx().RootCtx().ShowLoader().Then(
        [main = framework::Self(&main), start = std::move(start), pay = std::move(pay)](framework::Unit) {
            const auto paid = pay();
            if (paid) return main->MainMenuCtx().StartJourney(start);
            main->GameCtx().RootCtx().HideLoader();
            main->Explain(paid.Why());
        });
}

}  // namespace game
