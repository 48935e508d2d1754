#pragma once
#include <cstdint>

#include "framework/reactive/ReactiveProperty.h"
#include "profile/idle/IdleState.h"

namespace game {

// What the reminders know of the player and his profile.
struct NotificationFacts {
    template <class T>
    using Value = framework::ReadOnlyProperty<T>;

    struct Chest {
        Value<bool> free;  // can be opened for nothing now
        Value<std::int64_t> secondsLeftToFree;
    };

    Value<std::int32_t> maximumAvailableRaid;
    Value<bool> eventsAvailable;
    framework::Callback<bool(std::int64_t)> isEventOpen;  // at a Unix time
    Value<EnergyState> energy;
    Value<float> timeRewardRate;
    Value<std::int64_t> timeRewardDuration;  // seconds since it was last taken
    Chest silver, golden, obsidian;
    Value<bool> battlePassAvailable;
    Value<std::int32_t> battlePassEnd;  // Unix seconds
    Value<bool> isAway;                 // looks elsewhere
};

}  // namespace game
