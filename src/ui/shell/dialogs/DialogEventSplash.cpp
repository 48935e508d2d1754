/*
 * Fills a splash for one event from its configuration row, then takes the player to the events tab
 * once the window closes.
 */
#include "ui/shell/dialogs/DialogEventSplash.h"

#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "configuration/view/ViewConfiguration.h"
#include "framework/ui/LocalizedText.h"

namespace game {

void DialogEventSplash::OnOpen(engine::Handle<DialogEventSplashUIView> view,
                               framework::IDisposeProvider& scope) {
    const auto& configuration = Context().GameCtx().GameConfig();
    // The name must be a configured event, as there is no fallback for it here.
    const auto& event = configuration.Logic().EventsRework.EventsRework.at(_eventName);
    framework::Localize(*view->Description, event.EventSplashDescLocKey);
    const auto* picture = configuration.View().UI.EventSplashBackgrounds.Find(
        configuration::RowKey(event.EventSplashBackground));
    // A background that isn't found leaves the picture as the view has it.
    if (picture) view->Background->SetSprite(picture->Get());
    view->RewardAmount->SetText("x" + std::to_string(event.FreeTry));
    Subscribe(view->ButtonTakeReward->Clicked, scope, [this] { Close(); });
}

// Tied to closing, not to the button's handler.
void DialogEventSplash::OnClosed() { Context().SelectedTab().SetAndPublish(MainScreenTab::Events); }

}  // namespace game
