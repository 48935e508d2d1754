#pragma once
#include <cstdint>

#include "framework/reactive/ReactiveProperty.h"

namespace game {

// How many rewarded ads of each kind are left today. A day starts at an hour that the rules choose.
class IAdsState {
public:
    virtual ~IAdsState() = default;

    virtual int32_t AvailableAdEnergyPacks() const = 0;
    virtual int32_t AvailableAdsForRevive() const = 0;
    virtual const framework::ReadOnlyProperty<int32_t>& AvailableAdsForSoft() const = 0;
    // Since the program started.
    virtual const framework::ReadOnlyProperty<bool>& AdForSoftViewed() const = 0;
};

}  // namespace game
