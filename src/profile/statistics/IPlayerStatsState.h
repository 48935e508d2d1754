#pragma once
#include <cstdint>
#include <vector>

#include "framework/reactive/ReactiveProperty.h"

namespace game {

class IPlayerStatsState {
public:
    virtual ~IPlayerStatsState() = default;

    // When the roulette gave gems, oldest first. Each makes the next win less likely for a while.
    virtual const framework::ReadOnlyProperty<std::vector<int64_t>>& LastRouletteGemsWinTimestamp() const = 0;
    // The main screen has explained the tokens that skip a journey.
    virtual const framework::ReadOnlyProperty<bool>& TokenSplashWasShown() const = 0;

    virtual void AddToGemWinList(int64_t timestamp) = 0;
    virtual void PopGemWinList() = 0;  // takes the latest back
    virtual void ClearGemWinList() = 0;
    virtual void SetTokenSplashWasShown() = 0;
};

}  // namespace game
