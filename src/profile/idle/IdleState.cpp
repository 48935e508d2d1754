#include "profile/idle/IdleState.h"

#include <algorithm>
#include <utility>

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Numbers.h"
#include "profile/ProfileServices.h"

namespace game {

IdleState::IdleState(const ProfileServices& services,
                     const framework::ReadOnlyProperty<float>& timeRewardRate)
    : _services(services),
      _timeRewardRate(timeRewardRate),
      _energyState(Derive(
          [&rules = services.Rules](int32_t energy, int32_t bonus) {
              return EnergyState{energy, engine::AddSaturated(rules.Constants.IdleEnergyMaximum, bonus)};
          },
          _energy, _maximumBonus)),
      _timeRewardDuration(
          Derive([maximum = int64_t{services.Rules.Constants.TimeRewardMaxDuration}](
                     const TimeInfo& now, int64_t last) { return std::min(now.Timestamp() - last, maximum); },
                 services.Time, _timeReward.LastCollectTimestamp())),
      _timeRewardAvailable(Derive([needed = services.Rules.Constants.TimeRewardAvailableAfter](
                                      int64_t duration) { return duration >= needed; },
                                  _timeRewardDuration)) {
    services.Loaded.Then(*this, [this](auto&) {
        _services.Time.SubscribeChanges(*this, [this](const TimeInfo&) {
            SkipPaidTime();
            UpdateEnergy();
            UpdateTimeReward();
        });
        _timeRewardRate.SubscribeChanges(*this, [this](float) { UpdateTimeReward(); });
    });
}

int64_t IdleState::Now() const { return _services.Time.Get().Timestamp(); }

void IdleState::AddEnergy(int32_t count) { _energy.Set(engine::AddSaturated(_energy.Get(), count)); }

bool IdleState::WithdrawEnergy(int32_t energyRequired) {
    if (_energy.Get() < energyRequired) return false;
    _energy.Set(engine::SubtractSaturated(_energy.Get(), energyRequired));
    _services.CountQuestAction(configuration::DQParameterAmount::ENERGY, energyRequired);
    return true;
}

void IdleState::ResetTimeReward() { _timeReward.Reset(Now()); }

// Behind the mark only the time counts that passes while the game runs, in short steps.
void IdleState::SkipPaidTime() {
    constexpr int64_t shortStep = 600;
    const int64_t now = Now(), seen = std::exchange(_seen, now);
    if (now < seen) _paidUntil = std::max(_paidUntil, seen);
    if (now - seen <= shortStep || seen >= _paidUntil) return;
    const int64_t skipped = std::min(now, _paidUntil) - seen;
    _lastEnergyTick += skipped;
    _timeReward._lastCollect.Set(_timeReward.LastCollectTimestamp().Get() + skipped);
}

void IdleState::UpdateEnergy() {
    const int64_t tick = std::max(1, _services.Rules.Constants.IdleEnergyTick);
    // Once the clock is set back, nobody waits for the time at which it was.
    _lastEnergyTick = std::min(_lastEnergyTick, Now());
    const int64_t passed = Now() - _lastEnergyTick;
    _energyTimer.Set(static_cast<int32_t>(std::clamp<int64_t>(tick - passed, INT32_MIN, INT32_MAX)));
    const int64_t points = passed / tick;
    if (points < 1) return;
    _lastEnergyTick += points * tick;
    const int64_t refilled = std::min<int64_t>(_energy.Get() + points, _energyState.Get().Maximum);
    if (_energy.Get() < refilled) _energy.Set(static_cast<int32_t>(refilled));
}

void IdleState::UpdateTimeReward() {
    const auto& constants = _services.Rules.Constants;
    const int64_t now = Now();
    const int64_t passed = now - _lastTimeRewardUpdate;  // below 0 when the clock was set back
    if (passed >= 0 && passed < constants.TimeRewardUpdatePeriod) return;
    const float rate = _timeRewardRate.Get();
    if (rate <= 0) return ResetTimeReward();  // not open yet
    _lastTimeRewardUpdate = now;
    if (_timeRewardDuration.Get() < 0) _timeReward._lastCollect.Set(now);
    const auto duration = static_cast<float>(_timeRewardDuration.Get());
    _timeReward._soft.Set(engine::Floor(rate * duration * constants.TimeRewardSoftCurrencyRate));
    DrawMaterials(engine::Floor(rate * duration * constants.TimeRewardMaterialsRate));
}

void IdleState::DrawMaterials(int32_t target) {
    for (int32_t i = _timeReward.TotalMaterialsCount(); i < target; ++i) {
        _timeReward.AddMaterial(_services.GenerateMaterial());
    }
}

IdleSnapshot IdleState::Store() const {
    return {_energy.Get(), _lastEnergyTick, _timeReward.LastCollectTimestamp().Get(),
            _paidUntil > _seen ? _paidUntil : 0};
}

void IdleState::Restore(const IdleSnapshot* snapshot) {
    if (!snapshot) return;
    _energy.Set(snapshot->Energy);
    _lastEnergyTick = snapshot->LastEnergyTick;
    _timeReward._lastCollect.Set(snapshot->LastTimeRewardCollectTimestamp);
    _paidUntil = snapshot->PaidUntil;
    _seen = snapshot->LastEnergyTick;
}

}  // namespace game
