/*
 * Lists the timed events as cards and starts a run from them. OnOpen subscribes to whether events
 * are available, active and unlocked, and each change makes ShowEvents drop all cards and build
 * them again, so BindEvent can treat those values as fixed for a card's life. The countdown,
 * attempts and tickets are followed inside the card instead. Start checks attempts and tickets,
 * then energy, and opens the matching window in place of the run when one is short.
 */
#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/SecondsPerDay.h"
#include "framework/services/ILocalizationService.h"
#include "meta/ReactiveTransforms.h"
#include "meta/events/EventsController.h"
#include "meta/tutorial/TutorialController.h"
#include "profile/events/EventsState.h"
#include "profile/idle/IdleState.h"
#include "profile/items/InventoryState.h"
#include "profile/progress/TutorialState.h"
#include "services/analytics/WrapperAnalyticsService.h"
#include "ui/parts/AwardInformation.h"
#include "ui/parts/LoadJourney.h"
#include "ui/screen/EventsWindows.h"
#include "ui/screen/Pages.h"
#include "ui/screen/ShopWindows.h"
#include "ui/window/APage.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

constexpr Show::TimeTexts StartTime{"tab-events-starts-in-d", "tab-events-starts-in-h"};
// In seconds, 432000: a closed event further off than this gets a plain text in place of a
// countdown.
constexpr std::int64_t Soon = 5 * engine::SecondsPerDay;
constexpr Show::TimeTexts EndTime{"tab-events-ends-in-d", "tab-events-ends-in-h"};

struct EventCardView final : View {
    Text Title, Description, Timer;
    Picture Background;
    std::vector<Picture> Rewards;
    Widget RewardsRow, UnifiedRewards;  // the second for an event without any of its own
    Text RewardsTitle;
    Widget Open, Closed, Countdown;
    Button Start, Tickets;
    Text Energy, Price;
};
COMPONENT(EventCardView, Title, Description, Timer, Background, Rewards, RewardsRow, UnifiedRewards,
          RewardsTitle, Open, Closed, Countdown, Start, Tickets, Energy, Price)

struct EventsView final : View {
    List Events;
    Widget Locked;
};
COMPONENT(EventsView, Events, Locked)

// The timed events: where each leads, what it brings, what it costs, and when it opens.
class EventsContext final : public APage<EventsView> {
public:
    explicit EventsContext(IMainScreenCtx& main) : APage(main, LayoutOf(MainScreenTab::Events)) {}

private:
    using Event = std::shared_ptr<EventJourneyState>;

    void OnOpen(Handle<EventsView> view, Scope& scope) override {
        // Set before the subscriptions, whose callbacks reach it through ShowEvents.
        _view = view;
        for (const Event& event : Profile().Events().Events()) {
            event->Active().SubscribeChanges(scope, [this](bool) { ShowEvents(); });
            event->Unlocked().SubscribeChanges(scope, [this](bool) { ShowEvents(); });
        }
        Meta().Transforms().EventsAvailable().Subscribe(scope, [this](bool open) {
            _view->Locked->SetActive(!open);
            ShowEvents();
        });
    }

    void OnSelect(Handle<EventsView>) override {
        // The tutorial step counts only once events are available, not for a preview.
        if (!IsPreview()) Meta().Tutorial().Reach(TutorialStep::TutorialEventsViewed);
        // Reported a second after the tab is chosen; as Visit() owns the wait, ending the visit
        // earlier drops it.
        Visit().AddDisposable(Game().StartWaitAct(
            [this] {
                Game().Analytics().TrackEventsTabOpened();
                Meta().Events().OnEventsTabOpened();
            },
            1.0f));
    }

    // Before any is open, the player sees from afar how they will be.
    bool IsPreview() const { return !Meta().Transforms().EventsAvailable().Get(); }

    // Those that can be played first.
    void ShowEvents() {
        // Takes down the former cards' subscriptions before the new list is bound to the same
        // collection.
        _ofEvents->Dispose();
        std::vector<Event> shown;
        for (const Event& event : Profile().Events().Events()) {
            // A preview shows locked events as well.
            if (event->Unlocked().Get() || IsPreview()) shown.push_back(event);
        }
        // std::greater puts true before false, and the stable sort keeps the profile's order
        // within both groups: closed A, active B, closed C becomes B, A, C.
        std::ranges::stable_sort(shown, std::greater(),
                                 [](const Event& event) { return event->Active().Get(); });
        Show::List<EventCardView>(
            *_ofEvents, shown, _view->Events,
            [this](const Event& event, auto card, auto& ofCard) { BindEvent(event, card, ofCard); });
    }

    std::int32_t EnergyOf(const EventJourneyState& event) const {
        const auto* const* raid = Game().GameConfig().Logic().Raids.RaidsLookup.Find(
            configuration::RowKey(event.Configuration().Raid));
        // A raid missing from the table counts as costing 5, both on the card and in Start's
        // check.
        return raid ? (*raid)->EnergyRequired : 5;
    }

    void BindEvent(const Event& event, Handle<EventCardView> card, Scope& scope) {
        const auto& row = event->Configuration();
        const auto& ui = Game().GameConfig().View().UI;
        framework::Localize(*card->Title, row.NameLocKey);
        framework::Localize(*card->Description, row.DescriptionLocKey);
        card->Background->SetSprite(GetEventBackground(ui, row.Background));
        card->RewardsRow->SetActive(!row.Rewards.empty());
        card->UnifiedRewards->SetActive(row.Rewards.empty());
        framework::Localize(*card->RewardsTitle,
                            row.Rewards.empty() ? "events-unified-rewards" : "tab-events-rewards");
        // The card has a fixed set of pictures: with four of them and two rewards the last two are
        // hidden, and rewards beyond the set are left out.
        for (std::size_t i = 0; i < card->Rewards.size(); ++i) {
            const bool has = i < row.Rewards.size();
            card->Rewards[i]->Owner().SetActive(has);
            if (has) card->Rewards[i]->SetSprite(GetEventRewardSprite(ui, row.Rewards[i]));
        }
        // In a preview every card looks open. The countdown is hidden there; otherwise it shows
        // for a closed event, and for an open one just while StartsIn is 0.
        const bool isActive = event->Active().Get() || IsPreview();
        // The only event is open all the time, and ends with no opening.
        Show::Visible(
            scope,
            Derive([isActive, isPreview = IsPreview()](
                       std::int32_t startsIn) { return !isPreview && (!isActive || startsIn == 0); },
                   event->StartsIn()),
            card->Countdown);
        card->Open->SetActive(isActive);
        card->Closed->SetActive(!isActive);
        // A closed event starting in six days, 518400 seconds, is far off and reads as coming
        // soon. Once 432000 is reached the value turns false, and the rebuild gives the card its
        // countdown.
        const auto isFarOff = Derive(
            [isActive](std::int32_t startsIn) { return !isActive && startsIn > Soon; }, event->StartsIn());
        isFarOff.SubscribeChanges(scope, [this](bool) { ShowEvents(); });
        if (isFarOff.Get()) {
            framework::Localize(*card->Timer, "event-coming-soon");
        } else {
            Show::TimeLeft(scope,
                           Derive([](std::int32_t now) { return std::int64_t{now}; },
                                  isActive ? event->EndsIn() : event->StartsIn()),
                           isActive ? EndTime : StartTime, card->Timer);
        }
        card->Energy->SetText("x" + std::to_string(EnergyOf(*event)));
        // Runs on a change of either count, so it reads both afresh and ignores its argument.
        // Three free attempts show as x3 behind the localized text; with none left and 4 tickets
        // it reads 1/4, and with no tickets 1/0 in the negative colour.
        const auto showPrice = [this, event, card](std::int32_t) {
            const std::int32_t free = event->AttemptsLeft().Get(),
                               tickets = Profile().Inventory().Tickets().Get();
            const auto& colours = Game().GameConfig().View().UI.Colors;
            card->Tickets->Owner().SetActive(free < 1);
            card->Price->SetText(free > 0
                                     ? Game().LocalizationService().Localize("tab-events-attempts-free") +
                                           " x" + std::to_string(free)
                                     : "1/" + std::to_string(tickets));
            card->Price->SetTint(free > 0 || tickets > 0 ? colours.Neutral : colours.Negative);
        };
        event->AttemptsLeft().Subscribe(scope, showPrice);
        Profile().Inventory().Tickets().Subscribe(scope, showPrice);
        Subscribe(card->Tickets->Clicked, scope, [this] {
            InformationOn(TicketAward{Profile().Inventory().Tickets().Get()}, Main())->Open(Visit());
        });
        Subscribe(card->Start->Clicked, scope, [this, event] { Start(event); });
    }

    void Start(const Event& event) {
        if (_starting) return;
        if (event->AttemptsLeft().Get() < 1 && Profile().Inventory().Tickets().Get() < 1)
            return void(EventAttemptsWindow(Main())->Open(Visit()));
        if (Profile().Idle().Energy().Get().Current < EnergyOf(*event))
            return void(EnergyWindow(Main())->Open(Visit()));
        // Set only after the checks, so a start turned away for lack of tickets or energy can be
        // tried again. While it is set, further clicks return at the top.
        _starting = true;
        JourneyStart start;
        start.Raid = event->Configuration().Raid;
        start.Event = event->Configuration().Name;
        // The event begins inside this callback, not at the click. The flag is released first, and
        // name is captured by value because start is a local.
        LoadJourney(Main(), start, [self = framework::Self(this), name = start.Event] {
            self->_starting = false;
            return self->Meta().Events().StartEvent(name);
        });
    }

    Handle<EventsView> _view;
    framework::Ref<framework::CompositeDisposable> _ofEvents = Add(Make<framework::CompositeDisposable>());
    bool _starting = false;
};

}  // namespace

std::shared_ptr<IPage> EventsPage(IMainScreenCtx& main) { return Make<EventsContext>(main); }

}  // namespace game
