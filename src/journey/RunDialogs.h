#pragma once
#include "run/IRunDialogs.h"

namespace game {

class RunDialogs final : public IRunDialogs {
public:
    std::shared_ptr<framework::IDisposable> StartPauseMenu(ILevelCtx& level) override;
    void OpenPlayerDead(ILevelCtx& level) override;
    void OpenJourneyEnd(ILevelCtx& level, bool completed) override;
    void OpenEventTileset(ILevelCtx& level, framework::Action onChosen) override;
    framework::Promise<bool> OpenInsufficientGems(ILevelCtx& level) override;
};

}  // namespace game
