#pragma once
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/leagues/LeagueState.h"

namespace game {

// The two leagues in which the player competes: in raids, and for the tavern. Starts each league as soon as
// it is unlocked.
class LeaderboardsState final : public framework::ADisposable, public IPersistentState<LeaderboardsSnapshot> {
public:
    LeaderboardsState(const ProfileServices& services,
                      const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex,
                      const framework::ReadOnlyProperty<bool>& tavernAvailable);

    const framework::ReadOnlyProperty<bool>& Available() const {
        return _available;
    }  // one of them has started
    const LeagueState& Raids() const { return _raids; }
    const LeagueState& Tavern() const { return _tavern; }

    void AddRaidsPoints(int32_t value) { _raids.AddPoints(value); }
    void AddTavernPoints(int32_t value) { _tavern.AddPoints(value); }

    // Takes the outcome of a league that is over; the next run starts at once. Awards are the caller's
    // business. Nothing while it isn't over.
    std::optional<LeagueOutcome> CompleteRaidsLeague() { return _raids.Complete(PlayerName()); }
    std::optional<LeagueOutcome> CompleteTavernLeague() { return _tavern.Complete(PlayerName()); }

    // A number, made when it is first asked for.
    std::string PlayerName() const;

    LeaderboardsSnapshot Store() const override { return {_raids.Store(), _tavern.Store()}; }
    void Restore(const LeaderboardsSnapshot* snapshot) override;

private:
    void TryStartLeaderboards();

    const ProfileServices& _services;
    framework::ReadOnlyProperty<int32_t> _raid;
    framework::ReadOnlyProperty<bool> _tavernAvailable;
    LeagueState _raids;
    LeagueState _tavern;
    framework::ReadOnlyProperty<bool> _available;
};

}  // namespace game
