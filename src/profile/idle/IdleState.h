#pragma once
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/idle/TimeRewardState.h"
#include "profile/snapshots/IdleSnapshot.h"

namespace game {

struct ProfileServices;

struct EnergyState {
    int32_t Current = 0;
    int32_t Maximum = 0;  // up to which it refills; gifts may exceed it

    bool operator==(const EnergyState&) const = default;
};

// What comes to the player with time: energy, and a reward to collect. Follows the clock once the profile is
// loaded.
class IdleState final : public framework::ADisposable, public IPersistentState<IdleSnapshot> {
public:
    IdleState(const ProfileServices& services, const framework::ReadOnlyProperty<float>& timeRewardRate);

    const framework::ReadOnlyProperty<EnergyState>& Energy() const { return _energyState; }
    const framework::ReadOnlyProperty<int32_t>& EnergyTimer() const {
        return _energyTimer;
    }  // seconds to the next point

    const TimeRewardState& TimeReward() const { return _timeReward; }
    // Seconds it has gathered.
    const framework::ReadOnlyProperty<int64_t>& TimeRewardDuration() const { return _timeRewardDuration; }
    const framework::ReadOnlyProperty<bool>& TimeRewardAvailable() const { return _timeRewardAvailable; }
    // No more fits: the player has been away. A menu that opens so sells him nothing by itself.
    const framework::ReadOnlyProperty<bool>& TimeRewardFull() const { return _timeRewardFull; }
    // What an hour brings at the player's level. Materials may come more slowly than one an hour: 0.
    const framework::ReadOnlyProperty<int32_t>& TimeRewardSoftPerHour() const { return _softPerHour; }
    const framework::ReadOnlyProperty<int32_t>& TimeRewardMaterialsPerHour() const {
        return _materialsPerHour;
    }

    void AddEnergy(int32_t count);
    // False, and nothing changes, when there is too little.
    bool WithdrawEnergy(int32_t energyRequired);
    // It was withdrawn for nothing.
    void ReturnEnergy(int32_t energy);
    void SetMaximumEnergyBonus(int32_t energy) { _maximumBonus.Set(energy); }
    // Starts to gather anew.
    void ResetTimeReward();

    IdleSnapshot Store() const override;
    void Restore(const IdleSnapshot* snapshot) override;

private:
    int64_t Now() const;
    void UpdateEnergy();
    void UpdateTimeReward();
    void DrawMaterials(int32_t target);

    const ProfileServices& _services;
    framework::ReadOnlyProperty<float> _timeRewardRate;
    framework::ReactiveProperty<int32_t> _energy;
    framework::ReactiveProperty<int32_t> _maximumBonus;
    framework::ReactiveProperty<int32_t> _energyTimer;
    int64_t _lastEnergyTick = 0;  // up to which energy has been granted
    int64_t _lastTimeRewardUpdate = 0;
    TimeRewardState _timeReward;
    framework::ReadOnlyProperty<EnergyState> _energyState;
    framework::ReadOnlyProperty<int64_t> _timeRewardDuration;
    framework::ReadOnlyProperty<bool> _timeRewardAvailable;
    framework::ReadOnlyProperty<bool> _timeRewardFull;
    framework::ReadOnlyProperty<int32_t> _softPerHour;
    framework::ReadOnlyProperty<int32_t> _materialsPerHour;
};

}  // namespace game
