#pragma once
#include "client/platform/notifications/LocalNotifications.h"

namespace Korvane::Client {

/// Keeps the scheduled notifications while the app is in the background or closed.
struct PendingNotificationsFile {
    /// Next to the data folder, not in it. Existing installations rely on that.
    static std::string Path();

    static void Serialize(const PendingNotificationList& entries);
    /// Skips notifications without an id. What is damaged is logged and left out.
    static std::vector<GameNotification> Deserialize();
};

} // namespace Korvane::Client
