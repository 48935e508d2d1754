#pragma once
#include <optional>

#include "configuration/rules/PushNotifications.h"
#include "framework/nodes/ANodeScope.h"
#include "profile/JourneyProgressState.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

// The main screen itself: top panel and pages, the offer to go on with an interrupted run, and what else has
// waited for the menu.
class MainScreenNodeScope final : public framework::ANodeScope {
public:
    explicit MainScreenNodeScope(IMainScreenCtx& main);

private:
    using Reminder = configuration::PushNotificationsTable::PushNotification;

    void OfferInterruptedRun();
    void FollowWaiting();
    void ShowWaiting();
    void LendPermissionPopup();
    void CheckActiveNotification();
    void Follow(const Reminder& reminder);

    IMainScreenCtx& _main;
    // What waits to be shown.
    std::optional<JourneyProgressState> _interrupted;
    bool _isOffered = false;              // since the page was turned
    const Reminder* _reminder = nullptr;  // that the player came in through
};

}  // namespace game
