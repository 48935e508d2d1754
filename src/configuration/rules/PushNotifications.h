#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

struct PushNotificationsTable {
    struct PushNotification {
        std::string Name;
        bool Enabled = false;
        std::string Title;
        std::string SubTitle;
        std::string Body;
        std::string SmallIcon;
        std::string LargeIcon;
        int64_t DelayAfterNight = 0;  // seconds after the quiet hours
        // Where it leads to: a window by the name that scripts know (`./drive`, "open ?"); a chest of the
        // shop.
        std::string Dialog;
        std::string Offer;
    };

    std::vector<PushNotification> Notifications;
};

struct PushNotificationsConfiguration {
    engine::OrderedMap<std::string, PushNotificationsTable::PushNotification> PushNotifications;
};

DESCRIBED(PushNotificationsTable::PushNotification)
DESCRIBED(PushNotificationsTable)
DESCRIBED(PushNotificationsConfiguration)

}  // namespace configuration
