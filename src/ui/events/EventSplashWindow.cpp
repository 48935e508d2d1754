/*
 * Shows one event's description, background and free tries, and switches the main screen to the
 * events tab when it closes.
 */
#include "configuration/rules/RowKey.h"
#include "ui/screen/EventsWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct EventSplashView final : View {
    Button ButtonTakeReward;
    Text RewardAmount, Description;
    Picture Background;
};
COMPONENT(EventSplashView, ButtonTakeReward, RewardAmount, Description, Background)

// Announces an event that has just opened, and leads to it.
class EventSplashContext final : public MainWindow<EventSplashView> {
public:
    EventSplashContext(IMainScreenCtx& main, std::string eventName)
        : MainWindow(main, "views/events/event-splash"), _eventName(std::move(eventName)) {}

private:
    void OnOpen(Handle<EventSplashView> view, Scope& scope) override {
        const auto& configuration = Game().GameConfig();
        // The name must be a key of the events table, as at() throws for an unknown one.
        const auto& event = configuration.Logic().EventsRework.EventsRework.at(_eventName);
        framework::Localize(*view->Description, event.EventSplashDescLocKey);
        // A background without a row leaves the picture that the layout came with.
        const auto* picture = configuration.View().UI.EventSplashBackgrounds.Find(
            configuration::RowKey(event.EventSplashBackground));
        if (picture) view->Background->SetSprite(picture->Get());
        view->RewardAmount->SetText("x" + std::to_string(event.FreeTry));
        Subscribe(view->ButtonTakeReward->Clicked, scope, [this] { Close(); });
    }

    // Tied to closing and not to the button's click, so closing in another way leads there too.
    void OnClosed() override { Main().SelectedTab().SetAndPublish(MainScreenTab::Events); }

    std::string _eventName;
};

}  // namespace

Window<> EventSplashWindow(IMainScreenCtx& main, std::string event) {
    return Make<EventSplashContext>(main, std::move(event));
}

// No event name is passed in here, so this takes the first entry of the table, which must not be
// empty.
const NamedWindow EventSplash("event-splash", [](auto& main) {
    return EventSplashWindow(main,
                             main.GameCtx().GameConfig().Logic().EventsRework.EventsRework.begin()->first);
});

}  // namespace game
