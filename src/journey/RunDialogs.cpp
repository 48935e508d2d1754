#include "journey/RunDialogs.h"

#include "journey/JourneyCtx.h"
#include "run/level/ILevelCtx.h"

namespace game {

std::shared_ptr<framework::IDisposable> RunDialogs::StartPauseMenu(ILevelCtx&) { return nullptr; }
void RunDialogs::OpenPlayerDead(ILevelCtx& level) { level.OnPlayerKilled(false); }
void RunDialogs::OpenJourneyEnd(ILevelCtx&, bool) { _journey.OpenMainMenu(); }
void RunDialogs::OpenEventTileset(ILevelCtx&, framework::Action onChosen) { onChosen(); }
framework::Promise<bool> RunDialogs::OpenInsufficientGems(ILevelCtx&) {
    return framework::Promise<bool>::Resolved();
}

}  // namespace game
