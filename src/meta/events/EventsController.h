#pragma once
#include "meta/AMetaController.h"
#include "meta/events/IEventsController.h"

namespace game {

class EventJourneyState;

class EventsController final : public AMetaController, public IEventsController {
public:
    explicit EventsController(MetaContext& meta) : AMetaController(meta) {}

    Result<> StartEvent(const std::string& name) override;
    Result<> ResetEvent(const std::string& name) override;
    void OnEventsTabOpened() override;
    bool CanShowAdsForEvent() const override;
    Result<> AddAttemptsForGems() override;
    Later<> AddAttemptsForAd() override;

private:
    EventJourneyState* Find(const std::string& name) const;
};

}  // namespace game
