#pragma once
#include <algorithm>

#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/IPersistentState.h"
#include "profile/snapshots/JourneysSnapshot.h"

namespace game {

// Which runs the profile has counted, and what the player earned in them and hasn't taken yet.
class JourneysState final : public framework::ADisposable, public IPersistentState<JourneysSnapshot> {
public:
    struct Loot {
        game::Awards Awards;
        std::string Source;  // of analytics
        int32_t LeaderboardPoints = 0;
    };

    explicit JourneysState(const framework::ReadOnlyProperty<int32_t>& level) : _level(level) {}

    bool IsCommitted(const std::string& run) const {
        return std::ranges::find(_committed, run) != _committed.end();
    }
    void Commit(const std::string& run);

    const std::optional<Loot>& Untaken() const { return _loot; }
    void Leave(Loot loot) { _loot = std::move(loot); }
    void Take() { _loot.reset(); }

    // The player has reached a level whose reward wasn't given.
    bool IsLevelRewardDue() const { return _level.Get() > _rewardedLevel; }
    void OnLevelRewarded() { _rewardedLevel = _level.Get(); }

    JourneysSnapshot Store() const override;
    // After the player's experience.
    void Restore(const JourneysSnapshot* snapshot) override;

private:
    framework::ReadOnlyProperty<int32_t> _level;
    std::vector<std::string> _committed;
    std::optional<Loot> _loot;
    int32_t _rewardedLevel = 1;
};

}  // namespace game
