/*
 * Describes the notification row and its containers; the list is the member Notifications in the
 * table but PushNotifications in the configuration.
 */
#include "configuration/rules/PushNotifications.h"

#include "configuration/rules/RowNote.h"

namespace configuration {

DESCRIPTION(PushNotificationsTable::PushNotification, NOTE(Name, RowNameNote), Enabled, Title, SubTitle, Body,
            SmallIcon, LargeIcon, DelayAfterNight, Dialog, Offer)
DESCRIPTION(PushNotificationsTable, NOTE(Notifications, "PushNotifications"))
DESCRIPTION(PushNotificationsConfiguration, PushNotifications)

}  // namespace configuration
