#pragma once
#include "meta/Result.h"

namespace game {

// Timed events. Names in any letter case.
class IEventsController {
public:
    virtual ~IEventsController() = default;

    // Takes the energy and an attempt, or else a ticket.
    virtual Result<> StartEvent(const std::string& name) = 0;
    // New attempts for gems.
    virtual Result<> ResetEvent(const std::string& name) = 0;
    virtual void OnEventsTabOpened() = 0;
    virtual bool CanShowAdsForEvent() const = 0;
    // Tickets.
    virtual Result<> AddAttemptsForGems() = 0;
    virtual Later<> AddAttemptsForAd() = 0;
};

}  // namespace game
