#include "ui/menu/MainScreenNodeScope.h"

#include <algorithm>
#include <utility>

#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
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
    FollowWaiting();
}

void MainScreenNodeScope::FollowWaiting() {
    _main.Loaded().Subscribe(*this, [this](bool) { ShowWaiting(); });
    _main.Windows().AreClosed().Subscribe(*this, [this](bool) { ShowWaiting(); });
    _main.GameCtx().MetaContext().Arrived().SubscribeChanges(*this, [this](const Awards& arrived) {
        if (!arrived.empty()) ShowWaiting();
    });
    // Another page ends all windows. Until the player has decided on a run, no other may take its place.
    _main.SelectedTab().SubscribeChanges(*this, [this](MainScreenTab) {
        if (std::exchange(_isOffered, false)) OfferInterruptedRun();
    });
}

// One thing after the other, as soon as the menu is the player's and no window is open: another would hide
// it, or take it along to another page.
void MainScreenNodeScope::ShowWaiting() {
    if (!_main.Loaded().Get() || !_main.Windows().AreClosed().Get()) return;
    IMetaContext& meta = _main.GameCtx().MetaContext();
    const Awards& arrived = meta.Arrived().Get();
    // The run goes on with the hero who began it: a new one is welcomed later.
    const bool bringsHero = std::ranges::any_of(
        arrived, [](const Award& award) { return std::holds_alternative<HeroAward>(award); });
    if (!arrived.empty() && !(_interrupted && bringsHero)) {
        Celebrate(_main, meta.TakeArrived());
    } else if (const auto run = std::exchange(_interrupted, std::nullopt)) {
        _isOffered = true;
        ContinueJourneyWindow(_main, *run)->Open(*this);
    } else if (const auto* reminder = std::exchange(_reminder, nullptr)) {
        Follow(*reminder);
    }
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
    _interrupted = std::move(state);
    ShowWaiting();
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
    _reminder = _main.GameCtx().RootCtx().PushNotificationService().GetActiveNotification();
    if (_reminder) _main.GameCtx().Analytics().TrackNotificationLogin(_reminder->Name);
}

// To what it told of.
void MainScreenNodeScope::Follow(const Reminder& reminder) {
    if (configuration::RowKey(reminder.Name) == configuration::Constants::Notifications::EVENT)
        _main.GoTo(MainScreenTab::Events);
    if (const auto chest = engine::ParseEnum<configuration::Chest>(reminder.Offer)) _main.GoToChest(*chest);
    const auto window = NamedWindow::All().find(reminder.Dialog);
    if (window != NamedWindow::All().end()) window->second(_main, _main);
}

}  // namespace game
