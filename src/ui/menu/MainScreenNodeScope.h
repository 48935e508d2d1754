#pragma once
#include "configuration/rules/PushNotifications.h"
#include "framework/nodes/ANodeScope.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

// The main screen itself: top panel and pages, the offer to go on with an interrupted run, and what else has
// waited for the menu.
class MainScreenNodeScope final : public framework::ANodeScope {
public:
    explicit MainScreenNodeScope(IMainScreenCtx& main);

private:
    void OfferInterruptedRun();
    void ShowArrivals();
    void LendPermissionPopup();
    void CheckActiveNotification();
    void Follow(const configuration::PushNotificationsTable::PushNotification& reminder);

    IMainScreenCtx& _main;
};

}  // namespace game
