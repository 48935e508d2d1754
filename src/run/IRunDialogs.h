#pragma once
#include "framework/promises/Promise.h"

namespace game {

class ILevelCtx;

// The windows of a run that are opened from within a room. The journey makes them; a level only asks.
class IRunDialogs {
public:
    virtual ~IRunDialogs() = default;

    // Opens by the menu button and when the application loses the player's attention.
    virtual std::shared_ptr<framework::IDisposable> StartPauseMenu(ILevelCtx& level) = 0;
    // The hero may be revived here.
    virtual void OpenPlayerDead(ILevelCtx& level) = 0;
    virtual void OpenJourneyEnd(ILevelCtx& level, bool completed) = 0;
    virtual void OpenEventTileset(ILevelCtx& level, framework::Action onChosen) = 0;
    // True when gems were bought.
    virtual framework::Promise<bool> OpenInsufficientGems(ILevelCtx& level) = 0;
};

}  // namespace game
