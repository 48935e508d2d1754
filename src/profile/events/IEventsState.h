#pragma once
#include <memory>
#include <vector>

#include "profile/events/EventJourneyState.h"

namespace game {

// The timed events of the game.
class IEventsState {
public:
    virtual ~IEventsState() = default;

    // In the order of the rules.
    virtual const std::vector<std::shared_ptr<EventJourneyState>>& Events() const = 0;
    // Attempts that the battle pass adds to those of each opening.
    virtual const framework::ReadOnlyProperty<int32_t>& BonusAttempts() const = 0;
    // Ads that can still be watched for tickets today.
    virtual const framework::ReadOnlyProperty<int32_t>& AdsRemain() const = 0;
    // Something can be played, and the player hasn't looked since the program started.
    virtual const framework::ReadOnlyProperty<bool>& NotifyEventsAvailable() const = 0;
};

}  // namespace game
