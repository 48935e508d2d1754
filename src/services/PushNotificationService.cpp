/*
 * Remembers that permission was given and which reminder opened the game. The constructor connects
 * at once when the stored flag is set; otherwise AskForPermission does so later. A reminder opened
 * before SetApplicationStarted is kept until GetActiveNotification hands out its row; one opened
 * after it is ignored. InitializeWithConfiguration has to come before AskForPermission and
 * GetActiveNotification, which read the rules through a pointer that starts out null.
 */
#include "services/PushNotificationService.h"

#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"
#include "framework/services/ILocalizationService.h"

namespace game {
namespace {

// Keys of the small settings.
constexpr const char* PUSH_NOTIFICATIONS_PERMISSION = "PUSH_PERMISSION";  // 1 once given
constexpr const char* PUSH_NOTIFICATIONS_CHECK =
    "PUSH_CHECK";  // when it was last asked for, Unix seconds as text

}  // namespace

PushNotificationService::PushNotificationService() {
    const auto& platform = engine::Platform::Current();
    platform.Notifications->GrantConsent();
    if (platform.Memory.GetInt(PUSH_NOTIFICATIONS_PERMISSION) > 0) InitializeWithPermission();
}

engine::Notification PushNotificationService::MakeContent(const Notification& row,
                                                          const framework::ILocalizationService& texts) {
    // The row's key travels in userInfo, so that GetActiveNotification can find the row again when
    // the reminder is opened.
    return {texts.Localize(row.Title),
            texts.Localize(row.SubTitle),
            texts.Localize(row.Body),
            row.SmallIcon,
            row.LargeIcon,
            {{TRIGGER, configuration::RowKey(row.Name)}}};
}

// Without such an entry the result is empty, which GetActiveNotification takes for no reminder.
std::string PushNotificationService::TriggerOf(const engine::Notification& notification) {
    for (const auto& [key, value] : notification.userInfo) {
        if (key == TRIGGER) return value;
    }
    return {};
}

void PushNotificationService::InitializeWithPermission() {
    auto& platform = engine::Platform::Current();
    // Connected before Initialize, so that an opening reported during that call is heard too. The
    // connection is also what InitializedWithPermission checks.
    _opened = platform.Notifications->Opened.Connect(
        [this](const engine::Notification& notification) { OnLocalNotificationReceived(notification); });
    platform.Notifications->Initialize();
    platform.Memory.SetInt(PUSH_NOTIFICATIONS_PERMISSION, 1);
}

void PushNotificationService::AskForPermission() {
    if (InitializedWithPermission()) return;
    auto& platform = engine::Platform::Current();
    // Missing or unreadable text counts as 0, as if never asked.
    const std::int64_t last =
        engine::ParseNumber<std::int64_t>(platform.Memory.GetText(PUSH_NOTIFICATIONS_CHECK)).value_or(0);
    const std::int64_t now = platform.Clock->UnixTime();
    // Asked last at 1000 with a cooldown of 500, it returns up to 1499 and goes on at 1500. The
    // saturated sum can't wrap round into the past.
    if (now < engine::AddSaturated(last, _configuration->Constants.PushNotificationsCooldown)) return;
    platform.Memory.SetText(PUSH_NOTIFICATIONS_CHECK, std::to_string(now));
    InitializeWithPermission();
}

void PushNotificationService::SetApplicationStarted() {
    if (InitializedWithPermission()) {
        auto& notifications = *engine::Platform::Current().Notifications;
        notifications.ClearDelivered();
        notifications.SetBadge(0);
    }
    _applicationStarted = true;
}

void PushNotificationService::OnLocalNotificationReceived(const engine::Notification& notification) {
    if (!_applicationStarted) _activeNotification = notification;
}

const PushNotificationService::Notification* PushNotificationService::GetActiveNotification() {
    if (!_activeNotification) return nullptr;
    // Copied out before the reset below destroys the notification.
    const std::string trigger = TriggerOf(*_activeNotification);
    if (trigger.empty()) return nullptr;
    _activeNotification.reset();
    return _configuration->PushNotifications.PushNotifications.Find(trigger);
}

}  // namespace game
