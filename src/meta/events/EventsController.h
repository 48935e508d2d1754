#pragma once
#include "meta/AMetaController.h"
#include "meta/Result.h"

namespace game {

class EventJourneyState;

// Timed events. Names in any letter case.
class EventsController final : public AMetaController {
public:
    explicit EventsController(MetaContext& meta) : AMetaController(meta) {}

    // Takes the energy and an attempt, or else a ticket.
    Result<> StartEvent(const std::string& name);
    // New attempts for gems.
    Result<> ResetEvent(const std::string& name);
    void OnEventsTabOpened();
    bool CanShowAdsForEvent() const;
    // Tickets.
    Result<> AddAttemptsForGems();
    Later<> AddAttemptsForAd();

private:
    EventJourneyState* Find(const std::string& name) const;
};

}  // namespace game
