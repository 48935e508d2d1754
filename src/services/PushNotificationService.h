#pragma once
#include <optional>

#include "configuration/rules/PushNotifications.h"
#include "engine/services/INotifications.h"
#include "framework/promises/Promise.h"

namespace framework {
class ILocalizationService;
}
namespace configuration {
struct LogicalConfiguration;
}

namespace game {

// Whether the game may remind the player, and which reminder brought them here. The root context owns it.
class PushNotificationService {
public:
    using Notification = configuration::PushNotificationsTable::PushNotification;

    PushNotificationService();

    // The entry of a reminder that names its row.
    static constexpr const char* TRIGGER = "trigger";
    static engine::Notification MakeContent(const Notification& row,
                                            const framework::ILocalizationService& texts);
    static std::string TriggerOf(const engine::Notification& notification);

    void InitializeWithConfiguration(const configuration::LogicalConfiguration& rules) {
        _configuration = &rules;
    }
    bool InitializedWithPermission() const { return _opened != nullptr; }
    // Before each planning. Nobody is bothered more often than the rules allow.
    void AskForPermission();
    // How to ask the player inside of the game; the main screen lends it while it is open. So far nobody is
    // asked.
    void SetupInGamePopup(framework::Callback<framework::Promise<bool>()> openRequestPopup) {
        _openRequestPopup = std::move(openRequestPopup);
    }

    // The main menu opens: what was delivered has served its purpose.
    void SetApplicationStarted();
    // The reminder through which the player came in; once, afterwards null.
    const Notification* GetActiveNotification();

private:
    void InitializeWithPermission();
    void OnLocalNotificationReceived(const engine::Notification& notification);

    const configuration::LogicalConfiguration* _configuration = nullptr;
    engine::Connection _opened;  // there once permission was given
    bool _applicationStarted = false;
    std::optional<engine::Notification> _activeNotification;
    framework::Callback<framework::Promise<bool>()> _openRequestPopup;
};

}  // namespace game
