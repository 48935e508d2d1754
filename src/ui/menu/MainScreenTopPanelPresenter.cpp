/*
 * Binds profile values to the labels and bars of the top panel, and its buttons to windows or shop
 * sections. Everything is subscribed in OnBind with the scope it is given, so the bindings end
 * with that scope. The selected tab decides whether the experience or the ticket bar is seen.
 */
#include "ui/menu/MainScreenTopPanelPresenter.h"

#include <cstdio>

#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/idle/IdleState.h"
#include "profile/items/InventoryState.h"
#include "ui/parts/OpenOnClick.h"
#include "ui/parts/Show.h"
#include "ui/screen/EventsWindows.h"
#include "ui/screen/ShopWindows.h"

namespace game {

void MainScreenTopPanelPresenter::OnBind(engine::Handle<MainScreenTopPanelView> view,
                                         framework::IDisposeProvider& scope) {
    const IMetaState& state = _main.GameCtx().MetaContext().State();
    Show::Number(scope, state.Currency().Soft(), view->CoinsText);
    Show::Number(scope, state.Currency().Hard(), view->GemsText);
    Show::Number(scope, state.Inventory().Tickets(), view->TicketText);
    Show::Number(scope, state.Experience().Level(), view->LevelText);
    state.Experience().ProgressToNextLevel().Subscribe(
        scope, [view](float progress) { view->XpProgress->SetFillAmount(progress); });

    const IdleState& idle = state.Idle();
    idle.Energy().Subscribe(scope, [view](const EnergyState& energy) {
        view->EnergyText->SetText(std::to_string(energy.Current) + "/" + std::to_string(energy.Maximum));
        // At least 1, so that a maximum of 0 doesn't divide by zero. 15 of 20 fills 0.75.
        const float most = static_cast<float>(std::max(energy.Maximum, 1));
        view->EnergyProgress->SetFillAmount(static_cast<float>(energy.Current) / most);
    });
    // Energy is read anew whenever the timer publishes. The timer shows only below the maximum and
    // with time left. idle is captured by reference and has to outlive the scope.
    idle.EnergyTimer().Subscribe(scope, [view, &idle](std::int32_t seconds) {
        const bool isFilling = idle.Energy().Get().Current < idle.Energy().Get().Maximum && seconds > 0;
        view->EnergyTimer->Owner().SetActive(isFilling);
        if (!isFilling) return;
        char text[16];
        // 125 seconds give 02:05. Minutes aren't turned into hours: 3700 seconds give 61:40.
        std::snprintf(text, sizeof text, "%02d:%02d", seconds / 60, seconds % 60);
        view->EnergyTimer->SetText(text);
    });

    OpenOnClick(view->AddEnergyBtn, scope, scope, [this] { return EnergyWindow(_main); });
    OpenOnClick(view->TicketButton, scope, scope, [this] { return EventAttemptsWindow(_main); });
    Subscribe(view->AddCoinsBtn->Clicked, scope, [this] { _main.GoToShop(ShopTabElement::Coins); });
    Subscribe(view->AddGemsBtn->Clicked, scope, [this] { _main.GoToShop(ShopTabElement::Gems); });
    // Tickets matter on the events page only, so there their bar takes the place of the experience
    // bar.
    _main.SelectedTab().Subscribe(scope, [view](MainScreenTab tab) {
        view->XpBar->SetActive(tab != MainScreenTab::Events);
        view->TicketBar->SetActive(tab == MainScreenTab::Events);
    });
}

}  // namespace game
