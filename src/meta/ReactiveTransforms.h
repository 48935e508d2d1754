#pragma once
#include <cstdint>

#include "framework/reactive/ReactiveProperty.h"

namespace game {

// What follows from the profile, for those who show it. Nothing changes here until the rules behind it exist.
class ReactiveTransforms {
public:
    const framework::ReadOnlyProperty<std::int32_t>& Cohort() const { return _cohort; }  // by past purchases
    const framework::ReadOnlyProperty<bool>& EventsAvailable() const { return _eventsAvailable; }

private:
    framework::ReactiveProperty<std::int32_t> _cohort;
    framework::ReactiveProperty<bool> _eventsAvailable;
};

}  // namespace game
