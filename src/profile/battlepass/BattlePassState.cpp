/*
 * Keeps one season of the pass live and others as snapshots. _season, _track, _steps and the
 * counters hold the live one; status, level and bonuses derive from them. A change of the clock
 * leads through FollowClock to End, which files the live season in _previous, and to Begin, which
 * builds the next one and takes back its snapshot if there is one. Purchases go to the live season
 * or, through PayAhead, into _paidAhead, which Begin looks up. NoteDue works out what a season
 * still owes, and TakeLeftBehind hands it out.
 */
#include "profile/battlepass/BattlePassState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Numbers.h"
#include "profile/ProfileServices.h"

namespace game {
namespace {

using Status = std::optional<BattlePassStatus>;

const BattlePassState::Season* FindSeason(const ProfileServices& services) {
    const int64_t now = services.Now();
    for (const auto& [name, season] : services.Rules.BattlePass.BattlePass) {
        // Both ends belong to the season, and the first match in the table wins. The pointer leads
        // into the rules, so FollowClock can tell seasons apart by address.
        if (season.DateStart <= now && now <= season.DateEnd) return &season;
    }
    return nullptr;
}

// The first to begin after the moment.
const BattlePassState::Season* FindNextSeason(const ProfileServices& services, int64_t moment) {
    const BattlePassState::Season* next = nullptr;
    for (const auto& [name, season] : services.Rules.BattlePass.BattlePass) {
        // A season that begins exactly at the moment isn't the next one. PayAhead needs this to
        // get from the DateStart of one season to the season after it.
        if (season.DateStart > moment && (!next || season.DateStart < next->DateStart)) next = &season;
    }
    return next;
}

// What the player has taken of a level. It is noted when it wasn't yet.
BattlePassSnapshot::Entry& EntryOf(std::vector<BattlePassSnapshot::Entry>& taken, int32_t level) {
    const auto entry = std::ranges::find(taken, level, &BattlePassSnapshot::Entry::Level);
    return entry == taken.end() ? taken.emplace_back(BattlePassSnapshot::Entry{level}) : *entry;
}

bool IsUntouched(const BattlePassSnapshot& season) {
    return !season.Bought && season.MobsKilled < 1 && (!season.Rewards || season.Rewards->empty());
}

}  // namespace

BattlePassState::BattlePassState(const ProfileServices& services,
                                 const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex)
    : _services(services),
      _endsIn(Derive(
          [](const Season* season, const TimeInfo& now) {
              return season ? std::max<int64_t>(0, season->DateEnd - now.Timestamp()) : int64_t{0};
          },
          _season, services.Time)),
      _status(Derive(
          [from = services.Rules.Constants.UnlocksBattlePassAfterRaid](
              int32_t raid, bool bought, bool advanced, bool runs) -> game::Status {
              // Without an open pass there is no status, whatever was bought. If it unlocks after
              // raid 3, raid 2 gives nothing and raid 3 opens it.
              if (!runs || raid < from) return std::nullopt;
              if (!bought) return BattlePassStatus::Default;
              return advanced ? BattlePassStatus::Advanced : BattlePassStatus::Normal;
          },
          maximumAvailableRaidIndex, _bought, _boughtAdvanced,
          Derive([](int64_t left) { return left > 0; }, _endsIn))),
      _available(Derive([](auto& status) { return status.has_value(); }, _status)),
      _purchased(Derive([](auto& status) { return status > BattlePassStatus::Default; }, _status)),
      _adsDisabled(Derive([](auto& status) { return status == BattlePassStatus::Advanced; }, _status)),
      _bonusEnergy(Derive([bonus = services.Rules.Constants.BattlePassBonusEnergy](
                              bool bought) { return bought ? bonus : 0; },
                          _purchased)),
      _bonusEvents(Derive([bonus = services.Rules.Constants.BattlePassBonusEventAttempts](
                              bool bought) { return bought ? bonus : 0; },
                          _purchased)),
      _bonusAbility(Derive([](bool advanced) { return advanced ? 1 : 0; }, _adsDisabled)),
      _level(Derive(
          [](const BattlePassTrack& track, int32_t kills, bool available, int32_t taken) {
              return available ? track.LevelAt(kills, taken) : BattlePassLevelInformation();
          },
          _track, _mobsKilled, _available, _infiniteStepsTaken)),
      _infinite(Derive([](const BattlePassTrack& track, int32_t kills,
                          int32_t taken) { return track.InfiniteStepsAt(kills) - taken; },
                       _track, _mobsKilled, _infiniteStepsTaken)),
      _rewardWaits(Derive(
          [](const StepList& steps, uint32_t, bool available, const BattlePassLevelInformation& now,
             bool bought, int32_t infinite) {
              // The Taken flags are read in here but aren't inputs of the derivation;
              // _rewardsChanged is the input that stands for them, so it has to change whenever
              // they do.
              return available &&
                     (infinite > 0 || std::ranges::any_of(steps, [&](auto& step) {
                          return step->Level() <= now.Level &&
                                 (!step->Free().Taken().Get() || (bought && !step->Paid().Taken().Get()));
                      }));
          },
          _steps, _rewardsChanged, _available, _level, _purchased, _infinite)) {
    Begin(FindSeason(services));
    services.Time.SubscribeChanges(*this, [this](auto&) { FollowClock(); });
}

// ---- from season to season

void BattlePassState::FollowClock() {
    const Season* now = FindSeason(_services);
    if (now == _season.Get()) return;
    End();
    Begin(now);
}

// Everybody hears that it is over before the next one begins.
void BattlePassState::End() {
    const Season* season = _season.Get();
    if (!season) return;
    // Has to happen before Begin, which overwrites the counters and flags that the snapshot is
    // made from.
    _previous.insert(_previous.begin(), StoreSeason(*season));
    _season.Set(nullptr);
}

// The order matters: the steps must exist before RestoreSeason marks them, and the track before
// GiveAdvanced counts kills with it. _season comes last, so that whoever hears of the new season
// finds its state in place.
void BattlePassState::Begin(const Season* season) {
    if (season != _season.Get()) {
        _track.Set(season ? BattlePassTrack(_services.Rules.BattlePass, *season) : BattlePassTrack());
        StepList steps;
        for (const auto* row : _track.Get().Rows())
            steps.push_back(std::make_shared<BattlePassStep>(*row, _level, _purchased));
        _steps.Set(std::move(steps));
    }
    const auto played = std::ranges::find_if(
        _previous, [season](auto& saved) { return season && saved.BattlePass == season->Name; });
    if (played != _previous.end()) {
        // The iterator points into _previous, so the snapshot is read before it is erased. It
        // can't stay there, or Store would write the live season twice.
        RestoreSeason(*played);
        _previous.erase(played);
    } else {
        RestoreSeason({});
    }
    std::erase_if(_previous, IsUntouched);
    // A name stays in _paidAhead after use. _boughtAdvanced, just restored, tells whether the
    // season has had its advanced pass already.
    if (season && !_boughtAdvanced.Get() && IsPaidAhead(*season)) GiveAdvanced(*season);
    _season.Set(season);
}

// With seasons starting at 100, 200 and 300 and a moment of 150, the first payment names the
// season at 200 and a second one the season at 300. When no later season is known, the moment is
// kept and _nextSeasonsNamed is false, so that Restore tries again. A moment of 0 names nothing.
void BattlePassState::PayAhead(int64_t moment) {
    _nextSeasonsBoughtAt = moment;
    const Season* next = moment > 0 ? FindNextSeason(_services, moment) : nullptr;
    // Who has paid twice gets two.
    while (next && IsPaidAhead(*next)) next = FindNextSeason(_services, next->DateStart);
    _nextSeasonsNamed = next != nullptr;
    if (next) _paidAhead.push_back(next->Name);
}

bool BattlePassState::IsPaidAhead(const Season& season) const {
    return std::ranges::find(_paidAhead, season.Name) != _paidAhead.end();
}

bool BattlePassState::HasNextSeasons() const {
    if (!_season.Get()) return false;
    const Season* next = FindNextSeason(_services, _services.Now());
    // With no later season in the rules, a payment made since this one began counts as one for
    // whatever follows.
    if (!next) return _nextSeasonsBoughtAt >= _season.Get()->DateStart;
    return IsPaidAhead(*next) || std::ranges::any_of(_previous, [next](auto& played) {
               return played.BattlePass == next->Name && played.BoughtAdvanced;
           });
}

// ---- what happens in one

void BattlePassState::AddMobsKilled(int32_t amount) {
    if (_available.Get()) _mobsKilled.Set(engine::AddSaturated(_mobsKilled.Get(), amount));
}

void BattlePassState::OnBuy() {
    // Zero seconds stands both for no season and for one whose time has run out.
    if (_endsIn.Get() <= 0 || _bought.Get()) {
        PayAhead(_services.Now());
    } else {
        _bought.Set(true);
    }
}

void BattlePassState::OnAdvancedBuy() {
    if (_endsIn.Get() <= 0 || _boughtAdvanced.Get()) {
        PayAhead(_services.Now());
    } else {
        // Time left means that _season isn't null, since _endsIn is 0 without one.
        GiveAdvanced(*_season.Get());
    }
}

void BattlePassState::OnNextAdvancedBuy(const std::string& soldIn) {
    const Season *now = _season.Get(), *then = _services.Rules.BattlePass.BattlePass.Find(soldIn);
    // What was sold during season 3 is for a season after it. If season 4 is live by now, it is
    // treated as an advanced purchase made in season 4.
    if (now && then && now->DateStart > then->DateStart) return OnAdvancedBuy();  // it was paid late
    // If season 3 starts at 300 and the clock is back at 250, the moment becomes 300. The search
    // then begins after season 3 and doesn't name season 3 itself.
    PayAhead(std::max<int64_t>(_services.Now(), then ? then->DateStart : 0));  // the clock may have gone back
}

// The season is an argument because Begin calls this before _season is set.
void BattlePassState::GiveAdvanced(const Season& season) {
    framework::Batch([&] {
        _bought.Set(true);
        _boughtAdvanced.Set(true);
        _mobsKilled.Set(KillsWithAdvanced(season));
    });
}

int32_t BattlePassState::KillsWithAdvanced(const Season& season) const {
    const auto levels = static_cast<std::size_t>(std::max(0, season.LevelsInAdvanced));
    // Kills never go down here: if the levels given need 30, then 12 kills become 30 and 45 stay
    // 45.
    return std::max(_mobsKilled.Get(), _track.Get().KillsForLevels(levels));
}

int32_t BattlePassState::LevelsInAdvanced() const {
    if (!_available.Get()) return 0;
    const int32_t kills = KillsWithAdvanced(*_season.Get());
    // Does the sum of GiveAdvanced without setting anything. At level 2, with raised kills that
    // reach level 6, the answer is 4.
    return _track.Get().LevelAt(kills, _infiniteStepsTaken.Get()).Level - _level.Get().Level;
}

bool BattlePassState::Take(BattlePassReward& reward) {
    if (reward.Taken().Get()) return false;
    reward._taken.Set(true);
    _rewardsChanged.Set(_rewardsChanged.Get() + 1);
    return true;
}

void BattlePassState::OnInfiniteStepTaken() {
    _infiniteStepsTaken.Set(engine::AddSaturated(_infiniteStepsTaken.Get(), 1));
}

void BattlePassState::NoteDue(BattlePassSnapshot& played) const {
    const auto& rules = _services.Rules.BattlePass;
    const Season* season = rules.BattlePass.Find(played.BattlePass.value_or(""));
    // When the rules don't have the season, Due stays as it was saved, so its rewards can still be
    // handed out.
    if (!season) return;
    played.Due.clear();
    played.InfiniteStepsDue = 0;
    if (played.MobsKilled < 1 && !played.Bought) return;  // the pass was never open
    const BattlePassTrack track(rules, *season);
    const int32_t reached = track.LevelAt(played.MobsKilled, played.InfiniteStepsTaken).Level;
    // A copy, because EntryOf adds an entry for each level it doesn't find, and those must not get
    // into the snapshot.
    auto entries = played.Rewards.value_or(std::vector<BattlePassSnapshot::Entry>());
    for (const auto* row : track.Rows()) {
        const int32_t level = row->LevelIndex;
        // The rows are sorted by level, so nothing further on is reached. At level 3 without the
        // paid pass, and with only the free reward of level 1 taken, the free ones of 2 and 3 are
        // due.
        if (level > reached) break;
        const auto& taken = EntryOf(entries, level);
        if (!taken.FreeTaken) played.Due.push_back({level, false, row->FreeReward});
        if (played.Bought && !taken.PaidTaken) played.Due.push_back({level, true, row->PaidReward});
    }
    const int32_t steps = track.InfiniteStepsAt(played.MobsKilled);
    played.InfiniteStepsDue = std::max(0, engine::SubtractSaturated(steps, played.InfiniteStepsTaken));
    played.InfiniteStepReward = season->InfiniteStepReward;
}

std::vector<std::string> BattlePassState::TakeLeftBehind() {
    constexpr int32_t mostSteps = 100;  // more than anybody leaves; a file may hold any number
    std::vector<std::string> awards;
    for (BattlePassSnapshot& played : _previous) {
        const Season* season = _services.Rules.BattlePass.BattlePass.Find(played.BattlePass.value_or(""));
        // After the clock has gone back, a season kept here may not be over yet, and its rewards
        // wait. One that the rules don't have counts as over.
        if (season && _services.Now() <= season->DateEnd) continue;
        NoteDue(played);
        if (!played.Rewards) played.Rewards.emplace();
        // Emptying Due isn't enough: the next NoteDue builds it anew from Rewards, so each entry
        // is marked as taken as well.
        for (const auto& due : std::exchange(played.Due, {})) {
            auto& entry = EntryOf(*played.Rewards, due.Level);
            (due.Paid ? entry.PaidTaken : entry.FreeTaken) = true;
            awards.push_back(due.Award);
        }
        const int32_t steps = std::max(0, std::exchange(played.InfiniteStepsDue, 0));
        // The cap limits only what is handed out. With 130 steps due, 100 awards are given and all
        // 130 count as taken.
        awards.insert(awards.end(), static_cast<std::size_t>(std::min(steps, mostSteps)),
                      played.InfiniteStepReward);
        played.InfiniteStepsTaken = engine::AddSaturated(played.InfiniteStepsTaken, steps);
    }
    return awards;
}

// ---- the file

BattlePassSnapshot BattlePassState::StoreSeason(const Season& season) const {
    BattlePassSnapshot snapshot;
    snapshot.BattlePass = season.Name;
    snapshot.MobsKilled = _mobsKilled.Get();
    snapshot.Bought = _bought.Get();
    snapshot.BoughtAdvanced = _boughtAdvanced.Get();
    snapshot.InfiniteStepsTaken = _infiniteStepsTaken.Get();
    auto& rewards = snapshot.Rewards.emplace();
    for (const auto& step : _steps.Get()) {
        const bool free = step->Free().Taken().Get(), paid = step->Paid().Taken().Get();
        // Levels with nothing taken are left out, as RestoreSeason clears every flag before it
        // reads the entries.
        if (free || paid) rewards.push_back({step->Level(), free, paid});
    }
    NoteDue(snapshot);
    return snapshot;
}

BattlePassSnapshot BattlePassState::Store() const {
    BattlePassSnapshot snapshot;
    snapshot.Rewards.emplace();
    if (_season.Get()) snapshot = StoreSeason(*_season.Get());
    snapshot.BoughtAdditionalTimestamp = _nextSeasonsBoughtAt;
    snapshot.BoughtAdditionalNamed = _nextSeasonsNamed;
    snapshot.Previous = _previous;
    snapshot.PaidAhead = _paidAhead;
    return snapshot;
}

void BattlePassState::Restore(const BattlePassSnapshot* snapshot) {
    const BattlePassSnapshot saved = snapshot ? *snapshot : BattlePassSnapshot{};
    _paidAhead = saved.PaidAhead;
    _nextSeasonsBoughtAt = saved.BoughtAdditionalTimestamp;
    _nextSeasonsNamed = saved.BoughtAdditionalNamed.value_or(!saved.PaidAhead.empty());
    // Older files hold only the moment, and so does one whose rules didn't know the season yet.
    if (!_nextSeasonsNamed) PayAhead(_nextSeasonsBoughtAt);
    _previous = saved.Previous;
    if (saved.BattlePass) {
        // The season that was live when saved joins the earlier ones. Begin finds it there if it
        // still runs; otherwise it stays as a past one. Its own lists were copied out above and
        // are cleared, or snapshots would nest deeper with each save.
        _previous.insert(_previous.begin(), saved);
        _previous.front().Previous.clear();
        _previous.front().PaidAhead.clear();
    }
    for (auto& played : _previous) NoteDue(played);
    Begin(FindSeason(_services));
}

void BattlePassState::RestoreSeason(const BattlePassSnapshot& saved) {
    framework::Batch([&] {
        _bought.Set(saved.Bought);
        _boughtAdvanced.Set(saved.BoughtAdvanced);
        _infiniteStepsTaken.Set(std::max(0, saved.InfiniteStepsTaken));
        _mobsKilled.Set(std::max(0, saved.MobsKilled));
        _rewardsChanged.Set(_rewardsChanged.Get() + 1);
        for (const auto& step : _steps.Get()) {
            // Begin keeps the same steps when the season hasn't changed, so old marks have to go
            // before the saved ones are set.
            step->_free._taken.Set(false);
            step->_paid._taken.Set(false);
        }
        if (!saved.Rewards) return;
        for (const auto& entry : *saved.Rewards) {
            const auto step =
                std::ranges::find(_steps.Get(), entry.Level, [](auto& known) { return known->Level(); });
            if (step == _steps.Get().end()) continue;
            (*step)->_free._taken.Set(entry.FreeTaken);
            (*step)->_paid._taken.Set(entry.PaidTaken);
        }
    });
}

}  // namespace game
