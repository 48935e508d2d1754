#pragma once
#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Signal.h"

namespace engine {

struct Notification {
    std::string title, subtitle, body, smallIcon, largeIcon;
    std::vector<std::pair<std::string, std::string>> userInfo;
};

enum class NotificationRepeat { None, Day, Week };

struct PendingNotification {
    std::string id;
    Notification content;
};

// Reminders that the device shows at their time, whether or not the game runs.
class INotifications {
public:
    Signal<const Notification&> Opened;  // the player came in through this one

    virtual ~INotifications() = default;
    virtual void GrantConsent() = 0;
    virtual void Initialize() = 0;
    virtual void Schedule(const Notification& content, std::int64_t delaySeconds,
                          NotificationRepeat repeat) = 0;
    virtual void ListPending(Callback<void(const std::vector<PendingNotification>&)> answer) = 0;
    virtual void Cancel(const std::string& id) = 0;
    virtual void ClearDelivered() = 0;
    virtual void SetBadge(int number) = 0;
};

}  // namespace engine
