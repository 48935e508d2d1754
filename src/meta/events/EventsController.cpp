/*
 * Runs the attempts at event journeys: spends them on a start, and refills them for gems or a
 * film. An event has its own attempts, while tickets lie in the inventory and serve any event once
 * its attempts are used up. Energy and gems are taken through MetaCommonController, and its
 * refusals are passed on unchanged.
 */
#include "meta/events/EventsController.h"

#include "configuration/ConfigurationExtensions.h"
#include "configuration/constants/Constants.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "meta/MetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "profile/MetaState.h"
#include "profile/events/EventsState.h"
#include "profile/idle/IdleState.h"
#include "profile/items/InventoryState.h"

namespace game {

using namespace configuration::Constants;

// The pointer is borrowed from the events state, which keeps ownership. It is null for an unknown
// name, so callers check it before use.
EventJourneyState* EventsController::Find(const std::string& name) const {
    for (const auto& event : Profile.Events->Events()) {
        if (engine::SameIgnoringCase(event->Configuration().Name, name)) return event.get();
    }
    engine::Log::Info("Event state not found!");
    return nullptr;
}

Result<> EventsController::StartEvent(const std::string& name) {
    return DoUnsaved([&]() -> Result<> {
        EventJourneyState* event = Find(name);
        if (!event) return Refusal::Unknown;
        // Read once, so that the check and the later payment agree on whether an attempt or a
        // ticket is used.
        const bool hasAttempt = event->AttemptsLeft().Get() > 0;
        const bool isActive = event->Active().Get();
        if (!isActive || (!hasAttempt && Profile.Inventory->Tickets().Get() < 1)) {
            engine::Log::Info("Attempts is null or event not active!");
            // An inactive event is Unavailable even when its attempts have run out as well.
            return isActive ? Refusal::NoneLeft : Refusal::Unavailable;
        }
        // Energy comes before the attempt or ticket, so a refused journey costs neither. With 0
        // attempts and 2 tickets, a start takes the energy and leaves 1 ticket.
        const auto paid = Meta.Common().StartJourney(event->Configuration().Raid);
        if (!paid) return paid;
        if (hasAttempt) {
            Profile.Events->DecrementAttempt(*event);
        } else {
            Profile.Inventory->RemoveTickets(1);
        }
        return {};
    });
}

Result<> EventsController::ResetEvent(const std::string& name) {
    return Do([&]() -> Result<> {
        EventJourneyState* event = Find(name);
        if (!event) return Refusal::Unknown;
        const auto paid =
            Meta.Common().WithdrawHard(event->Configuration().GemsCost, HardCurrencyConsumers::EVENT_RESET);
        // Attempts are refilled only after the gems are paid.
        if (paid) Profile.Events->ResetAttempts(*event);
        return paid;
    });
}

void EventsController::OnEventsTabOpened() { Profile.Events->OnEventsTabOpened(); }

bool EventsController::CanShowAdsForEvent() const { return Profile.Events->AdsRemain().Get() > 0; }

Result<> EventsController::AddAttemptsForGems() {
    return Do([&]() -> Result<> {
        const auto paid = Meta.Common().WithdrawHard(Rules.Constants.TicketsPriceInGems,
                                                     HardCurrencyConsumers::EVENT_RESET);
        // Adds tickets and not attempts of one event; StartEvent uses them when an event has no
        // attempts left.
        if (paid) Profile.Inventory->AddTickets(Rules.Constants.TicketsForGems);
        return paid;
    });
}

Later<> EventsController::AddAttemptsForAd() {
    if (!CanShowAdsForEvent()) return Now(Refusal::NoneLeft);
    const auto given = AfterAd(AdPlacements::EVENT, [this]() -> Result<Awards> {
        // Asked again because the last film allowed may have been used while this one played.
        if (!CanShowAdsForEvent()) return Refusal::NoneLeft;
        Profile.Events->DecrementAdAttempts();
        Profile.Inventory->AddTickets(Rules.Constants.TicketsForAds);
        return Awards{TicketAward{Rules.Constants.TicketsForAds}};
    });
    return given.Then([](const Result<Awards>& tickets) { return tickets.Done(); });
}

}  // namespace game
