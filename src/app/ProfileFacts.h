#pragma once
#include <cstdint>

#include "framework/reactive/ReactiveProperty.h"

namespace game {

class IMetaContext;

// What the services of the game ask of the player's profile, in one place. The defaults are those of a new
// player.
struct ProfileFacts {
    template <class T>
    using Value = framework::ReadOnlyProperty<T>;
    template <class T>
    using Fixed = framework::ReactiveProperty<T>;

    struct EnergyAmount {
        std::int32_t current = 0, maximum = 0;
        bool operator==(const EnergyAmount&) const = default;
    };
    struct Chest {
        Value<bool> free = Fixed<bool>();  // can be opened for nothing now
        Value<std::int64_t> secondsLeftToFree = Fixed<std::int64_t>();
    };

    static ProfileFacts Of(const IMetaContext& meta);

    Value<bool> adsDisabled = Fixed<bool>();                      // the battle pass has replaced them
    Value<bool> goodRate = Fixed<bool>();                         // the player has rated the game
    Value<std::int64_t> rateDialogShown = Fixed<std::int64_t>();  // Unix seconds
    Value<std::int32_t> maximumCompletedRaid = Fixed<std::int32_t>();
    Value<std::int32_t> maximumAvailableRaid = Fixed<std::int32_t>();
    Value<bool> eventsAvailable = Fixed<bool>();
    Value<EnergyAmount> energy = Fixed<EnergyAmount>();
    Value<float> timeRewardRate = Fixed<float>();
    Value<std::int64_t> timeRewardDuration = Fixed<std::int64_t>();  // seconds since it was last taken
    Chest silver, golden, obsidian;
    Value<bool> battlePassAvailable = Fixed<bool>();
    Value<std::int32_t> battlePassEnd = Fixed<std::int32_t>();  // Unix seconds
    Value<std::int64_t> time = Fixed<std::int64_t>();           // of the game's clock, Unix seconds
};

}  // namespace game
