/*
 * Works out from timestamps what has come in over time, so time spent away counts like time in the
 * game. Each change of the clock runs UpdateEnergy, which grants points for whole ticks, and
 * UpdateTimeReward, which works out the reward from the seconds since it was last collected. Only
 * the energy and the two timestamps are saved; the reward is built up again from them.
 */
#include "profile/idle/IdleState.h"

#include <algorithm>

#include "configuration/rules/GoalKinds.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Numbers.h"
#include "profile/ProfileServices.h"

namespace game {
namespace {

// The rates are per second. A rate of 1 with a factor of 0.0002 makes 0.72 an hour, which is shown
// as 0.
framework::ReadOnlyProperty<int32_t> PerHour(const framework::ReadOnlyProperty<float>& rate, float factor) {
    return Derive([factor](float now) { return engine::Floor(factor * now * 3600); }, rate);
}

}  // namespace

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
                                  _timeRewardDuration)),
      _timeRewardFull(Derive([maximum = services.Rules.Constants.TimeRewardMaxDuration](
                                 int64_t duration) { return duration >= maximum; },
                             _timeRewardDuration)),
      _softPerHour(PerHour(timeRewardRate, services.Rules.Constants.TimeRewardSoftCurrencyRate)),
      _materialsPerHour(PerHour(timeRewardRate, services.Rules.Constants.TimeRewardMaterialsRate)) {
    // Both timestamps shift by as much as the clock did, so the jump itself neither brings nor
    // costs anything.
    services.Clock.Moved.Subscribe(*this, [this](int64_t seconds) {
        _lastEnergyTick += seconds;
        _timeReward._lastCollect.Set(_timeReward.LastCollectTimestamp().Get() + seconds);
    });
    // The energy timestamp starts at 0. An update before the saved one is back would grant points
    // for all the time since then.
    services.Loaded.Then(*this, [this](auto&) {
        _services.Time.SubscribeChanges(*this, [this](const TimeInfo&) {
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

void IdleState::ReturnEnergy(int32_t energy) {
    AddEnergy(energy);
    // The negative count takes back what WithdrawEnergy had added to the quests.
    _services.CountQuestAction(configuration::DQParameterAmount::ENERGY, -energy);
}

void IdleState::ResetTimeReward() { _timeReward.Reset(Now()); }

void IdleState::UpdateEnergy() {
    // At least 1, because it is a divisor below.
    const int64_t tick = std::max(1, _services.Rules.Constants.IdleEnergyTick);
    // After the clock was set back, counting goes on from the present; otherwise no energy would
    // come until the old time was reached again.
    _lastEnergyTick = std::min(_lastEnergyTick, Now());
    const int64_t passed = Now() - _lastEnergyTick;
    _energyTimer.Set(static_cast<int32_t>(std::clamp<int64_t>(tick - passed, INT32_MIN, INT32_MAX)));
    const int64_t points = passed / tick;
    if (points < 1) return;
    // Moves on by whole ticks only, so the rest counts towards the next point: with a tick of 300,
    // 650 seconds give 2 points and leave 50. This happens at full energy too, so time spent there
    // isn't saved up for later.
    _lastEnergyTick += points * tick;
    const int64_t refilled = std::min<int64_t>(_energy.Get() + points, _energyState.Get().Maximum);
    // Energy above the maximum stays as it is, since the refilled value is then the lower one.
    if (_energy.Get() < refilled) _energy.Set(static_cast<int32_t>(refilled));
}

void IdleState::UpdateTimeReward() {
    const auto& constants = _services.Rules.Constants;
    const int64_t now = Now();
    const int64_t passed = now - _lastTimeRewardUpdate;  // below 0 when the clock was set back
    if (passed >= 0 && passed < constants.TimeRewardUpdatePeriod) return;
    const float rate = _timeRewardRate.Get();
    // Each such update moves the start of gathering to now, so the time before the reward opens
    // doesn't count.
    if (rate <= 0) return ResetTimeReward();  // not open yet
    _lastTimeRewardUpdate = now;
    // The last collection lies in the future after the clock was set back. Gathering then starts
    // again from now.
    if (_timeRewardDuration.Get() < 0) _timeReward._lastCollect.Set(now);
    const auto duration = static_cast<float>(_timeRewardDuration.Get());
    // Worked out from the whole duration, not added up, so a new rate also applies to the seconds
    // already gathered. A rate of 2 over 600 seconds with a factor of 0.25 gives 300.
    _timeReward._soft.Set(engine::Floor(rate * duration * constants.TimeRewardSoftCurrencyRate));
    DrawMaterials(engine::Floor(rate * duration * constants.TimeRewardMaterialsRate));
}

// Draws only what is missing: with 3 materials there and a target of 5, two more. Those already
// drawn stay, even when the target falls.
void IdleState::DrawMaterials(int32_t target) {
    for (int32_t i = _timeReward.TotalMaterialsCount(); i < target; ++i) {
        _timeReward.AddMaterial(_services.GenerateMaterial());
    }
}

IdleSnapshot IdleState::Store() const {
    return {_energy.Get(), _lastEnergyTick, _timeReward.LastCollectTimestamp().Get()};
}

void IdleState::Restore(const IdleSnapshot* snapshot) {
    if (!snapshot) return;
    _energy.Set(snapshot->Energy);
    _lastEnergyTick = snapshot->LastEnergyTick;
    // What had gathered is drawn anew.
    _timeReward.Reset(snapshot->LastTimeRewardCollectTimestamp);
    // Lets the next update through at once, without waiting for the update period.
    _lastTimeRewardUpdate = 0;
}

}  // namespace game
