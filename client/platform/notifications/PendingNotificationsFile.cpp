#include "client/platform/notifications/PendingNotificationsFile.h"
#include "common/data/Files.h"
#include "common/errors/Log.h"
#include "engine/device/Folders.h"

namespace Korvane::Client {

std::string PendingNotificationsFile::Path() { return Engine::Folders::Data().string() + "notifications.txt"; }

/// Every member is written, one without a value as null.
static json::object ToJsonWithNulls(const GameNotification& notification) {
    json::value written;
    WriteJson(notification, written);
    json::object members;
    for (const auto& field : WritersOf<GameNotification>()) members[field.name] = written.get_object()[field.name];
    return members;
}

void PendingNotificationsFile::Serialize(const PendingNotificationList& entries) {
    json::array list;
    for (const auto& entry : entries)
        list.push_back(
            json::object{{"Reschedule", entry->Reschedule}, {"Notification", ToJsonWithNulls(entry->Notification)}});
    ReplaceFile(Path(), json::serialize(list));
}

std::vector<GameNotification> PendingNotificationsFile::Deserialize() {
    std::vector<GameNotification> notifications;
    CatchAndLog("the file of notifications", [&] {
        for (const auto& entry : FromJson<std::vector<json::value>>(ReadFile(Path()).value_or("[]")))
            CatchAndLog("a saved notification", [&] {
                const auto* nested = entry.as_object().if_contains("Notification"); // absent in older files
                GameNotification notification;
                ReadJson(nested ? *nested : entry, notification, JsonLocation{.strict = false});
                if (notification.Id) notifications.push_back(std::move(notification));
            });
    });
    return notifications;
}

} // namespace Korvane::Client
