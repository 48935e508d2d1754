#pragma once
#include <cstdint>

#include "framework/reactive/ReactiveProperty.h"

namespace game {

// The player's level and what it is made of.
class IExperienceState {
public:
    virtual ~IExperienceState() = default;

    virtual const framework::ReadOnlyProperty<int32_t>& Level() const = 0;  // from 1
    virtual const framework::ReadOnlyProperty<int32_t>& Experience() const = 0;
    virtual const framework::ReadOnlyProperty<float>& ProgressToNextLevel() const = 0;  // 0 to 1
    // How fast the idle time reward grows at this level.
    virtual const framework::ReadOnlyProperty<float>& TimeRewardRate() const = 0;
};

}  // namespace game
