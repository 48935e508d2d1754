#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "engine/core/SecondsPerDay.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/Award.h"
#include "profile/Enumerations.h"
#include "profile/leagues/LeagueParticipant.h"
#include "profile/snapshots/LeaderboardsSnapshot.h"

namespace game {

struct ProfileServices;

struct LeagueOutcome {
    int32_t Score = 0;
    LeagueCompletionResult Result = LeagueCompletionResult::Stay;
    const configuration::LeaderboardsTable::League* NextLeague = nullptr;  // played from now on
    std::vector<std::string> Awards;                                       // as the rules write them
    const configuration::LeaderboardsTable::League* Played = nullptr;
    game::Awards Given;  // what these awards were in detail

    // There is no higher league to go to.
    bool IsHighestWon() const { return Result == LeagueCompletionResult::Next && NextLeague == Played; }
};

// One of the two leagues: its present run, and where it leads. Only the leaderboards state changes it.
class LeagueState {
public:
    using League = configuration::LeaderboardsTable::League;
    using Bots = engine::OrderedMap<std::string, std::vector<LeagueParticipant::Bot>>;  // by league

    // The leagues in order, lowest first.
    LeagueState(const ProfileServices& services, const std::vector<League>& leagues, const Bots& bots)
        : _services(services), _leagues(leagues), _bots(bots) {}
    LeagueState(const LeagueState&) = delete;
    LeagueState& operator=(const LeagueState&) = delete;

    const League* Configuration() const { return _league; }  // null while inactive
    int32_t PlayerScore() const { return _playerScore; }
    int32_t PlayerPlace() const;  // 0 before the first ranking
    const framework::ReadOnlyProperty<LeagueStatus>& Status() const { return _status; }
    // The player's points count. They don't from a run's end until its outcome is taken.
    bool Counts() const { return _status.Get() == LeagueStatus::Active; }
    const framework::ReadOnlyProperty<int64_t>& EndsIn() const { return _endsIn; }  // seconds
    // As they are ranked.
    const std::vector<LeagueParticipant>& Participants() const { return _participants; }

private:
    friend class LeaderboardsState;

    // In the lowest league. Does nothing while a run is on or its outcome waits, or without rivals.
    void TryStart(const std::string& playerName);
    void Start(const League& league, const std::string& playerName);
    void Update();
    void AddPoints(int32_t value);
    // Ends a completed run and starts the next one. Nothing unless it is completed.
    std::optional<LeagueOutcome> Complete(const std::string& playerName);

    std::optional<LeagueSnapshot> Store() const;
    void Restore(const LeagueSnapshot* saved, const std::string& playerName);

    int64_t Duration() const { return _league->DurationDays * engine::SecondsPerDay; }
    int64_t StartOfToday() const;
    void Refresh();
    void Rank(int64_t passed);  // seconds since the start

    const ProfileServices& _services;
    const std::vector<League>& _leagues;
    const Bots& _bots;
    const League* _league = nullptr;
    int32_t _playerScore = 0;
    int64_t _startedAt = 0;
    framework::ReactiveProperty<LeagueStatus> _status;
    framework::ReactiveProperty<int64_t> _endsIn;
    std::vector<LeagueParticipant> _participants;
};

}  // namespace game
