/*
 * Runs one league: picks rivals, ranks them with the player as time passes, and moves the player
 * up or down when a run's outcome is taken. A run becomes Active in Start, Completed in Update
 * once no seconds are left, and gives way to the next one in Complete. Refresh recomputes places
 * and rivals' points from the start time, so a save needs only the league, the player's points,
 * the start and the rivals' ids. _league points into the vector of leagues, which must stay in
 * place during a run.
 */
#include "profile/leagues/LeagueState.h"

#include <algorithm>

#include "engine/core/IRandom.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "framework/time/DateTimeExtensions.h"
#include "profile/ProfileServices.h"

namespace game {

int32_t LeagueState::PlayerPlace() const {
    const auto player = std::ranges::find_if(_participants, &LeagueParticipant::IsPlayer);
    return player == _participants.end() ? 0 : player->Place;
}

// ---- the run

// Midnight in Greenwich, moved by the player's time zone.
int64_t LeagueState::StartOfToday() const {
    const TimeInfo& now = _services.Time.Get();
    return framework::GetDateTimestamp(now.Timestamp()) + now.TimezoneOffset();
}

void LeagueState::TryStart(const std::string& playerName) {
    if (_status.Get() != LeagueStatus::Inactive || _leagues.empty()) return;
    const auto* rivals = _bots.Find(_leagues.front().Id);
    if (rivals && !rivals->empty()) Start(_leagues.front(), playerName);
}

void LeagueState::Start(const League& league, const std::string& playerName) {
    _league = &league;
    _playerScore = 0;
    _startedAt = StartOfToday();
    _participants.clear();
    std::vector<const LeagueParticipant::Bot*> rivals;
    if (const auto* bots = _bots.Find(league.Id)) {
        for (const auto& bot : *bots) rivals.push_back(&bot);
    }
    _services.Random.Shuffle(rivals);
    // The player takes one place: 20 participants mean at most 19 rivals, and 0 or 1 means none.
    // Shuffling first makes the cut a random choice.
    rivals.resize(std::min(rivals.size(), static_cast<std::size_t>(std::max(1, league.Participators)) - 1));
    for (const auto* bot : rivals) _participants.push_back({bot->Index, bot});
    _participants.push_back({playerName});
    // In the order that a restored run has; the places come with the next second.
    Refresh();
    for (auto& one : _participants) one.Place = 0;
    _status.Set(LeagueStatus::Active);
}

void LeagueState::Update() {
    // Refresh needs _league, which is null while inactive.
    if (_status.Get() == LeagueStatus::Inactive) return;
    // East of Greenwich a run may start later today.
    int64_t midnight = _startedAt - _services.Time.Get().TimezoneOffset();
    if (_services.Clock.Mend(midnight)) _startedAt = StartOfToday();
    Refresh();
    // A clock that ran ahead may have ended it too early.
    _status.Set(_endsIn.Get() < 1 ? LeagueStatus::Completed : LeagueStatus::Active);
}

void LeagueState::Refresh() {
    // Capped so that the seconds left never fall below 0. Before the start it is negative: one
    // hour early, a run of 7 days has 608400 seconds left instead of 604800.
    const int64_t passed = std::min(_services.Now() - _startedAt, Duration());
    _endsIn.Set(Duration() - passed);
    Rank(passed);
}

// The player stands above rivals with as many points.
void LeagueState::Rank(int64_t passed) {
    for (auto& one : _participants) {
        one.Score = one.Rival ? ScoreOfBot(*one.Rival, passed, Duration()) : _playerScore;
    }
    const auto isAhead = [](const LeagueParticipant& a, const LeagueParticipant& b) {
        if (a.Score != b.Score) return a.Score > b.Score;
        // Rivals with equal points go by the lower Id, so their order doesn't depend on the
        // previous ranking.
        return b.Rival && (!a.Rival || a.Rival->Id < b.Rival->Id);
    };
    if (!std::ranges::is_sorted(_participants, isAhead)) std::ranges::sort(_participants, isAhead);
    for (std::size_t i = 0; i < _participants.size(); ++i) {
        _participants[i].Place = static_cast<int32_t>(i) + 1;
    }
}

void LeagueState::AddPoints(int32_t value) {
    // Points are dropped while inactive or completed. Otherwise Update follows at once, so the
    // places reflect the new score without waiting for the next second.
    if (!Counts()) return;
    _playerScore = engine::AddSaturated(_playerScore, value);
    Update();
}

std::optional<LeagueOutcome> LeagueState::Complete(const std::string& playerName) {
    if (_status.Get() != LeagueStatus::Completed) return std::nullopt;
    // Kept aside because Start below replaces _league and resets _playerScore; the outcome is
    // filled before that.
    const League* league = _league;
    LeagueOutcome outcome{_playerScore, LeagueCompletionResult::Down, league, {}, league, {}};
    // With bounds of 100 and 40, 100 points lead up, 40 stay and 39 lead down without awards.
    // Above the highest and below the lowest league there is no other, so NextLeague remains the
    // one just played.
    if (_playerScore >= league->NextLeaguePoints) {
        outcome.Result = LeagueCompletionResult::Next;
        outcome.Awards = league->NextLeagueAwards;
        if (league != &_leagues.back()) outcome.NextLeague = league + 1;
    } else if (_playerScore >= league->PreviousLeaguePoints) {
        outcome.Result = LeagueCompletionResult::Stay;
        outcome.Awards = league->CurrentLeagueAwards;
    } else if (league != &_leagues.front()) {
        outcome.NextLeague = league - 1;
    }
    Start(*outcome.NextLeague, playerName);
    return outcome;
}

// ---- the file

std::optional<LeagueSnapshot> LeagueState::Store() const {
    if (_status.Get() == LeagueStatus::Inactive) return std::nullopt;
    LeagueSnapshot snapshot{_league->Id, _playerScore, _startedAt, {}};
    for (const auto& one : _participants) {
        if (one.Rival) snapshot.Bots.push_back(one.Rival->Id);
    }
    return snapshot;
}

// A run that has ended meanwhile is completed by the next second.
void LeagueState::Restore(const LeagueSnapshot* saved, const std::string& playerName) {
    _participants.clear();
    _league = nullptr;
    _playerScore = 0;
    _startedAt = 0;
    _endsIn.Set(0);
    _status.Set(LeagueStatus::Inactive);
    // Everything is cleared by now, so a missing save or an unknown league leaves it inactive and
    // ready for TryStart.
    if (!saved) return;
    const auto league = std::ranges::find_if(
        _leagues, [&](const League& row) { return engine::SameIgnoringCase(row.Id, saved->Id); });
    if (league == _leagues.end()) return;

    _league = &*league;
    _playerScore = saved->PlayerScore;
    _startedAt = saved->StartedAt;
    for (const auto& [id, bots] : _bots) {
        for (const auto& bot : bots) {
            // Rivals are sought in the lists of all leagues, and saved ids that the rules no
            // longer have drop out. The order here doesn't matter, as Refresh ranks them.
            if (std::ranges::find(saved->Bots, bot.Id) == saved->Bots.end()) continue;
            _participants.push_back({bot.Index, &bot});
        }
    }
    _participants.push_back({playerName});
    Refresh();
    _status.Set(LeagueStatus::Active);
}

}  // namespace game
