#pragma once
#include <cstdint>

#include "framework/reactive/ReactiveProperty.h"

namespace configuration {
struct ConstantsTable;
}

namespace game {

class IMetaState;

// What follows from the profile, for those who show it.
class ReactiveTransforms {
public:
    ReactiveTransforms(const IMetaState& state, const configuration::ConstantsTable& constants);

    const framework::ReadOnlyProperty<std::int32_t>& Cohort() const { return _cohort; }  // by past purchases
    // The chapter that opens the events is completed.
    const framework::ReadOnlyProperty<bool>& EventsAvailable() const { return _eventsAvailable; }

private:
    framework::ReadOnlyProperty<std::int32_t> _cohort;
    framework::ReadOnlyProperty<bool> _eventsAvailable;
};

}  // namespace game
