#include "ui/menu/MainScreenNodeScope.h"

#include <utility>

#include "configuration/GameConfiguration.h"
#include "configuration/constants/Localization.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Describe.h"
#include "engine/core/Log.h"
#include "meta/IMetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "meta/journey/SavedRun.h"
#include "profile/JourneyProgressState.h"
#include "services/GameProgressSaveService.h"
#include "services/IRootCtx.h"
#include "services/PushNotificationService.h"
#include "services/analytics/WrapperAnalyticsService.h"
#include "ui/menu/MainMenuSceneView.h"
#include "ui/menu/MainScreenTabs.h"
#include "ui/menu/MainScreenTopPanelPresenter.h"
#include "ui/screen/HomeWindows.h"
#include "ui/screen/MenuWindows.h"
#include "ui/window/NamedWindow.h"

namespace game {

using framework::Make;

MainScreenNodeScope::MainScreenNodeScope(IMainScreenCtx& main) : ANodeScope(main), _main(main) {
    const auto view = main.MainMenuCtx().MainMenuSceneView().MainScreenView;
    Add(Make<MainScreenTopPanelPresenter>(main)->Bind(view->TopPanelView));
    OfferInterruptedRun();
    LendPermissionPopup();
    CheckActiveNotification();
    Add(Make<MainScreenTabs>(main, view->TabsView));
    ShowArrivals();
}

// What the store or a film brought late, as soon as the menu is the player's and no window is open: one that
// shows other awards would hide it.
void MainScreenNodeScope::ShowArrivals() {
    IMetaContext& meta = _main.GameCtx().MetaContext();
    const auto show = [this, &meta](auto&&) {
        if (_main.Loaded().Get() && _main.Windows().AreClosed().Get() && !meta.Arrived().Get().empty())
            AwardsWindow(_main, meta.TakeArrived())->Open(_main);
    };
    _main.Loaded().Subscribe(*this, show);
    _main.Windows().AreClosed().Subscribe(*this, show);
    meta.Arrived().SubscribeChanges(*this, show);
}

void MainScreenNodeScope::OfferInterruptedRun() {
    const auto& save = _main.GameCtx().GameProgressSaveService();
    auto state = save.Restore();
    if (!state) return;
    // The game was closed after the run had been counted and before its file went.
    if (state->RunId && _main.GameCtx().MetaContext().Common().IsCommitted(*state->RunId))
        return ForgetCountedRun(_main.GameCtx(), *state->RunId);
    if (!CanResume(_main.GameCtx(), *state)) {
        engine::Log::Error("The saved run can't be played any more");
        return Settle(_main.GameCtx(), *std::move(state));
    }
    Mend(_main.GameCtx(), *state);
    ContinueJourneyWindow(_main, *state)->Open(*this);
}

void MainScreenNodeScope::LendPermissionPopup() {
    using namespace configuration::Constants::Localization;
    PushNotificationService& notifications = _main.GameCtx().RootCtx().PushNotificationService();
    notifications.SetupInGamePopup([this] {
        return QuestionWindow(_main, POPUP_PUSH_PERMISSION_TITLE, POPUP_PUSH_PERMISSION_DESCRIPTION,
                              POPUP_PUSH_PERMISSION_ACCEPT, POPUP_PUSH_PERMISSION_REJECT)
            ->Open(_main);
    });
    OnFinish([&notifications] { notifications.SetupInGamePopup(nullptr); });
}

void MainScreenNodeScope::CheckActiveNotification() {
    const auto* opened = _main.GameCtx().RootCtx().PushNotificationService().GetActiveNotification();
    if (!opened) return;
    _main.GameCtx().Analytics().TrackNotificationLogin(opened->Name);
    // After what the menu itself has to say.
    _main.Loaded().Subscribe(*this, [this, opened, done = false](bool isLoaded) mutable {
        if (isLoaded && !std::exchange(done, true)) Follow(*opened);
    });
}

// To what it told of.
void MainScreenNodeScope::Follow(const configuration::PushNotificationsTable::PushNotification& reminder) {
    if (const auto chest = engine::ParseEnum<configuration::Chest>(reminder.Offer)) _main.GoToChest(*chest);
    const auto window = NamedWindow::All().find(reminder.Dialog);
    if (window != NamedWindow::All().end()) window->second(_main, _main);
}

}  // namespace game
