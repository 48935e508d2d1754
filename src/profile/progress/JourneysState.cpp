/*
 * Remembers the latest counted runs and converts the whole state to and from its snapshot.
 */
#include "profile/progress/JourneysState.h"

namespace game {

void JourneysState::Commit(const std::string& run) {
    constexpr std::size_t remembered = 20;  // a run's own file is gone long before
    if (run.empty() || IsCommitted(run)) return;
    // Entries are in order of first commit, so the oldest makes room for the twenty-first.
    if (_committed.size() >= remembered) _committed.erase(_committed.begin());
    _committed.push_back(run);
}

JourneysSnapshot JourneysState::Store() const {
    JourneysSnapshot snapshot{_costs, _committed, {}, _rewardedLevel, _run};
    if (_loot) {
        snapshot.Loot = {StoreAwards(_loot->Awards), _loot->Source, _loot->LeaderboardPoints,
                         _loot->PointsCounted};
    }
    return snapshot;
}

void JourneysState::Restore(const JourneysSnapshot* snapshot) {
    // A null snapshot resets everything to defaults instead of keeping the present state.
    const JourneysSnapshot saved = snapshot ? *snapshot : JourneysSnapshot{};
    _committed = saved.Committed;
    _run = saved.GemsRun;
    _costs = saved;
    _loot.reset();
    if (saved.Loot) {
        _loot = {RestoreAwards(saved.Loot->Awards), saved.Loot->Source, saved.Loot->LeaderboardPoints,
                 saved.Loot->PointsCounted};
    }
    // Without a saved level the present one counts as rewarded, so levels reached earlier don't
    // fall due.
    _rewardedLevel = saved.RewardedLevel > 0 ? saved.RewardedLevel : _level.Get();
}

}  // namespace game
