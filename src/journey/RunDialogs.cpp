#include "journey/RunDialogs.h"

#include "journey/dialogs/EventWayWindow.h"
#include "journey/dialogs/JourneyEndWindow.h"
#include "journey/dialogs/PauseWindow.h"
#include "journey/dialogs/PlayerDeadWindow.h"
#include "run/IJourneyCtx.h"
#include "ui/window/ShopWindows.h"

namespace game {

using framework::Make;

std::shared_ptr<framework::IDisposable> RunDialogs::StartPauseMenu(ILevelCtx& level) {
    return Make<PauseMenu>(level);
}

void RunDialogs::OpenPlayerDead(ILevelCtx& level) { Make<PlayerDeadWindow>(level)->Open(level.Owner()); }

void RunDialogs::OpenJourneyEnd(ILevelCtx& level, bool completed) {
    Make<JourneyEndWindow>(level, completed)->Open(level.Owner());
}

void RunDialogs::OpenEventTileset(ILevelCtx& level, framework::Action onChosen) {
    Make<EventWayWindow>(level)->Open(level.Owner()).Then([onChosen](framework::Unit) { onChosen(); });
}

framework::Promise<bool> RunDialogs::OpenInsufficientGems(ILevelCtx& level) {
    return MoreGemsWindow(level, level.JourneyCtx().GameCtx())->Open(level.Owner());
}

}  // namespace game
