#pragma once
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/snapshots/PlayerStatsSnapshot.h"
#include "profile/statistics/IPlayerStatsState.h"

namespace game {

class PlayerStatsState final : public framework::ADisposable,
                               public IPlayerStatsState,
                               public IPersistentState<PlayerStatsSnapshot> {
public:
    const framework::ReadOnlyProperty<std::vector<int64_t>>& LastRouletteGemsWinTimestamp() const override {
        return _gemWins;
    }
    const framework::ReadOnlyProperty<bool>& TokenSplashWasShown() const override { return _splashShown; }

    void AddToGemWinList(int64_t timestamp) override {
        auto wins = _gemWins.Get();
        wins.push_back(timestamp);
        _gemWins.Set(std::move(wins));
    }
    void PopGemWinList() override {
        auto wins = _gemWins.Get();
        if (!wins.empty()) wins.pop_back();
        _gemWins.Set(std::move(wins));
    }
    void ClearGemWinList() override { _gemWins.Set({}); }
    void SetTokenSplashWasShown() override { _splashShown.Set(true); }

    PlayerStatsSnapshot Store() const override { return {_gemWins.Get(), _splashShown.Get()}; }
    void Restore(const PlayerStatsSnapshot* snapshot) override {
        if (!snapshot) return;
        _splashShown.Set(snapshot->TokenSplashWasShown);
        const auto& wins = snapshot->LastRouletteGemsWinTimestamp;
        if (wins && !wins->empty()) _gemWins.Set(*wins);
    }

private:
    framework::ReactiveProperty<std::vector<int64_t>> _gemWins;
    framework::ReactiveProperty<bool> _splashShown;
};

}  // namespace game
