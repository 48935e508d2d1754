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
        if (season.DateStart <= now && now <= season.DateEnd) return &season;
    }
    return nullptr;
}

framework::ReadOnlyProperty<int64_t> WatchEnd(const ProfileServices& services,
                                              const BattlePassState::Season* season) {
    if (!season) return framework::ReactiveProperty<int64_t>();
    return Derive([end = int64_t{season->DateEnd}](
                      const TimeInfo& now) { return std::max<int64_t>(0, end - now.Timestamp()); },
                  services.Time);
}

}  // namespace

BattlePassState::BattlePassState(const ProfileServices& services,
                                 const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex)
    : _services(services),
      _season(FindSeason(services)),
      _track(_season ? BattlePassTrack(services.Rules.BattlePass, *_season) : BattlePassTrack()),
      _endsIn(WatchEnd(services, _season)),
      _status(Derive(
          [from = services.Rules.Constants.UnlocksBattlePassAfterRaid](
              int32_t raid, bool bought, bool advanced, bool runs) -> game::Status {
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
          [track = _track](int32_t kills, bool available, int32_t taken) {
              return available ? track.LevelAt(kills, taken) : BattlePassLevelInformation();
          },
          _mobsKilled, _available, _infiniteStepsTaken)),
      _infinite(Derive(
          [track = _track](int32_t kills, int32_t taken) { return track.InfiniteStepsAt(kills) - taken; },
          _mobsKilled, _infiniteStepsTaken)) {
    for (const auto* row : _track.Rows())
        _steps.push_back(std::make_shared<BattlePassStep>(*row, _level, _purchased));
    services.Time.SubscribeChanges(*this, [this](auto&) { _services.Clock.Mend(_nextSeasonsBoughtAt); });
}

void BattlePassState::AddMobsKilled(int32_t amount) {
    if (_available.Get()) _mobsKilled.Set(engine::AddSaturated(_mobsKilled.Get(), amount));
}

// What is paid for after the last day is for the next season.
void BattlePassState::OnBuy() {
    if (_endsIn.Get() <= 0) return OnNextAdvancedBuy();
    _bought.Set(true);
}

void BattlePassState::OnAdvancedBuy() {
    if (_endsIn.Get() <= 0) return OnNextAdvancedBuy();
    const auto levels = static_cast<std::size_t>(std::max(0, _season->LevelsInAdvanced));
    framework::Batch([&] {
        _bought.Set(true);
        _boughtAdvanced.Set(true);
        _mobsKilled.Set(std::max(_mobsKilled.Get(), _track.KillsForLevels(levels)));
    });
}

void BattlePassState::OnNextAdvancedBuy() { _nextSeasonsBoughtAt = _services.Now(); }

bool BattlePassState::Take(BattlePassReward& reward) {
    if (reward.Taken().Get()) return false;
    reward._taken.Set(true);
    return true;
}

void BattlePassState::OnInfiniteStepTaken() {
    _infiniteStepsTaken.Set(engine::AddSaturated(_infiniteStepsTaken.Get(), 1));
}

BattlePassSnapshot BattlePassState::Store() const {
    BattlePassSnapshot snapshot;
    snapshot.BoughtAdditionalTimestamp = _nextSeasonsBoughtAt;
    snapshot.Previous = _previous;
    auto& rewards = snapshot.Rewards.emplace();
    if (!_season) return snapshot;
    snapshot.BattlePass = _season->Name;
    snapshot.MobsKilled = _mobsKilled.Get();
    snapshot.Bought = _bought.Get();
    snapshot.BoughtAdvanced = _boughtAdvanced.Get();
    snapshot.InfiniteStepsTaken = _infiniteStepsTaken.Get();
    for (const auto& step : _steps) {
        const bool free = step->Free().Taken().Get(), paid = step->Paid().Taken().Get();
        if (free || paid) rewards.push_back({step->Level(), free, paid});
    }
    return snapshot;
}

void BattlePassState::Restore(const BattlePassSnapshot* snapshot) {
    RestoreSeason({});
    if (!snapshot) return;
    _nextSeasonsBoughtAt = snapshot->BoughtAdditionalTimestamp;

    constexpr std::size_t remembered = 2;
    _previous = snapshot->Previous;
    if (snapshot->BattlePass) {
        _previous.insert(_previous.begin(), *snapshot);
        _previous.front().Previous.clear();
    }
    const auto current = std::ranges::find_if(
        _previous, [this](auto& saved) { return _season && saved.BattlePass == _season->Name; });
    if (current != _previous.end()) {
        RestoreSeason(*current);
        _previous.erase(current);
    } else if (_season && _nextSeasonsBoughtAt > 0 &&
               _season->DateStart < _nextSeasonsBoughtAt + _season->DateEnd - _season->DateStart) {
        OnAdvancedBuy();
    }
    if (_previous.size() > remembered) _previous.resize(remembered);
}

void BattlePassState::RestoreSeason(const BattlePassSnapshot& saved) {
    framework::Batch([&] {
        _bought.Set(saved.Bought);
        _boughtAdvanced.Set(saved.BoughtAdvanced);
        _infiniteStepsTaken.Set(std::max(0, saved.InfiniteStepsTaken));
        _mobsKilled.Set(std::max(0, saved.MobsKilled));
        for (const auto& step : _steps) {
            step->_free._taken.Set(false);
            step->_paid._taken.Set(false);
        }
        if (!saved.Rewards) return;
        for (const auto& entry : *saved.Rewards) {
            const auto step =
                std::ranges::find(_steps, entry.Level, [](auto& known) { return known->Level(); });
            if (step == _steps.end()) continue;
            (*step)->_free._taken.Set(entry.FreeTaken);
            (*step)->_paid._taken.Set(entry.PaidTaken);
        }
    });
}

}  // namespace game
