#pragma once
#include <cstdint>
#include <vector>

#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/IPersistentState.h"
#include "profile/ProfileServices.h"
#include "profile/snapshots/PlayerStatsSnapshot.h"

namespace game {

class PlayerStatsState final : public framework::ADisposable, public IPersistentState<PlayerStatsSnapshot> {
public:
    explicit PlayerStatsState(const ProfileServices& services) {
        services.Time.SubscribeChanges(*this, [this, &services](auto&) {
            auto wins = _gemWins.Get();
            bool mended = false;
            for (int64_t& win : wins) mended |= services.Clock.Mend(win);
            if (mended) _gemWins.Set(std::move(wins));
        });
    }

    // When the roulette gave gems, oldest first. Each makes the next win less likely for a while.
    const framework::ReadOnlyProperty<std::vector<int64_t>>& LastRouletteGemsWinTimestamp() const {
        return _gemWins;
    }
    // The main screen has explained the tokens that skip a journey.
    const framework::ReadOnlyProperty<bool>& TokenSplashWasShown() const { return _splashShown; }

    void AddToGemWinList(int64_t timestamp) {
        auto wins = _gemWins.Get();
        wins.push_back(timestamp);
        _gemWins.Set(std::move(wins));
    }
    void PopGemWindList() {
        auto wins = _gemWins.Get();
        if (!wins.empty()) wins.pop_back();
        _gemWins.Set(std::move(wins));
    }
    void ClearGemWinList() { _gemWins.Set({}); }
    void SetTokenSplashWasShown() { _splashShown.Set(true); }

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
