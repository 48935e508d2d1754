/*
 * Sells event tickets in a small window whose single button costs either an ad or gems, and which
 * closes with true after the purchase.
 */
#include "meta/events/EventsController.h"
#include "profile/events/EventsState.h"
#include "ui/screen/EventsWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct EventAttemptsView final : View {
    Handle<ResourcesInfoView> Resources;
    Text Amount, FilmsLeft;
    Handle<PriceButton> Buy;
};
COMPONENT(EventAttemptsView, Resources, Amount, FilmsLeft, Buy)

// Tickets for events: for a film as long as there are any today, then for gems.
class EventAttemptsContext final : public MainWindow<EventAttemptsView, bool> {
public:
    explicit EventAttemptsContext(IMainScreenCtx& main) : MainWindow(main, "views/events/event-attempts") {}

private:
    void OnOpen(Handle<EventAttemptsView> view, Scope& scope) override {
        const auto& rules = Rules().Constants;
        // Read once on opening: the amount, the price and the call that grants the tickets all
        // follow this one choice.
        const bool forFilm = Meta().Events().CanShowAdsForEvent();
        Show::Balances(scope, Profile(), view->Resources);
        view->Amount->SetText("x" + std::to_string(forFilm ? rules.TicketsForAds : rules.TicketsForGems));
        view->FilmsLeft->Owner().SetActive(forFilm);
        framework::Localize(*view->FilmsLeft, "tab-events-attempts-ad-left",
                            Profile().Events().AdsRemain().Get());
        Sell(scope, Main(), view->Buy, forFilm ? Price::Film() : Price::Gems(rules.TicketsPriceInGems),
             [this, forFilm] {
                 // An ad gives a result that may come later, while the gem purchase returns its
                 // result directly; wrapping that in a resolved Later gives both branches one type
                 // for CloseAfter, which also gets true as the window's result.
                 return CloseAfter(forFilm ? Meta().Events().AddAttemptsForAd()
                                           : Later<>::Resolved(Meta().Events().AddAttemptsForGems()),
                                   true);
             });
    }
};

}  // namespace

Window<bool> EventAttemptsWindow(IMainScreenCtx& main) { return Make<EventAttemptsContext>(main); }

const NamedWindow EventAttempts("event-attempts", EventAttemptsWindow);

}  // namespace game
