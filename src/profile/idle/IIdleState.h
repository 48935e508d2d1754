#pragma once
#include "profile/idle/TimeRewardState.h"

namespace game {

struct EnergyState {
    int32_t Current = 0;
    int32_t Maximum = 0;  // up to which it refills; gifts may exceed it

    bool operator==(const EnergyState&) const = default;
};

// What comes to the player with time: energy, and a reward to collect.
class IIdleState {
public:
    virtual ~IIdleState() = default;

    virtual const framework::ReadOnlyProperty<EnergyState>& Energy() const = 0;
    virtual const framework::ReadOnlyProperty<int32_t>& EnergyTimer() const = 0;  // seconds to the next point

    virtual const TimeRewardState& TimeReward() const = 0;
    // Seconds it has gathered.
    virtual const framework::ReadOnlyProperty<int64_t>& TimeRewardDuration() const = 0;
    virtual const framework::ReadOnlyProperty<bool>& TimeRewardAvailable() const = 0;
    // What an hour brings at the player's level. Materials may come more slowly than one an hour: 0.
    virtual const framework::ReadOnlyProperty<int32_t>& TimeRewardSoftPerHour() const = 0;
    virtual const framework::ReadOnlyProperty<int32_t>& TimeRewardMaterialsPerHour() const = 0;
};

}  // namespace game
