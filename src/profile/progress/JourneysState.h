#pragma once
#include <algorithm>

#include "engine/core/Numbers.h"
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
        bool PointsCounted = true;
    };

    explicit JourneysState(const framework::ReadOnlyProperty<int32_t>& level) : _level(level) {}

    bool IsCommitted(const std::string& run) const {
        return std::ranges::find(_committed, run) != _committed.end();
    }
    void Commit(const std::string& run);

    const std::optional<Loot>& Untaken() const { return _loot; }
    void Leave(Loot loot) { _loot = std::move(loot); }
    void Take() { _loot.reset(); }

    // What the run at hand has cost until now.
    const RunCosts& Costs() const { return _costs; }
    void SpendGems(int32_t gems) { _costs.GemsSpent = engine::AddSaturated(_costs.GemsSpent, gems); }
    void CountPaidGems(int32_t gems) { _costs.GemsPaid = engine::AddSaturated(_costs.GemsPaid, gems); }
    void CountPotionsTogether() { ++_costs.PotionsTogether; }
    void CountBoss() { ++_costs.BossesBeaten; }
    void CountMatch() { ++_costs.MatchesSpent; }
    void CountFilm() { ++_costs.FilmsWatched; }
    void CountPotion(const std::string& potion) { ++_costs.PotionsDrunk[potion]; }
    // Counts on from these. Gives what the same run had counted until now; nothing for another one.
    std::optional<RunCosts> CountCostsOf(const std::string& run, RunCosts costs) {
        const bool same = std::exchange(_run, run) == run;
        auto before = std::exchange(_costs, std::move(costs));
        return same ? std::optional(std::move(before)) : std::nullopt;
    }

    // The player has reached a level whose reward wasn't given.
    bool IsLevelRewardDue() const { return _level.Get() > _rewardedLevel; }
    int32_t RewardedLevel() const { return _rewardedLevel; }
    void OnLevelRewarded() { _rewardedLevel = _level.Get(); }

    JourneysSnapshot Store() const override;
    // After the player's experience.
    void Restore(const JourneysSnapshot* snapshot) override;

private:
    framework::ReadOnlyProperty<int32_t> _level;
    std::vector<std::string> _committed;
    std::optional<Loot> _loot;
    int32_t _rewardedLevel = 1;
    std::string _run;  // whose costs are counted
    RunCosts _costs;
};

}  // namespace game
