#pragma once
#include "common/json/Json.h"
#include <string>

/// Local notifications, shown by the operating system while the app is in the background.
namespace Korvane::Client {
using namespace Common;

enum class LocalNotificationType { None, EnergyFull };

/// What a feature wants to tell the player, and when.
struct GameNotificationTemplate {
    std::string Title, Body;
    DateTime DeliveryTime; // UTC
    std::string Channel;   // empty: the first one that was registered
    LocalNotificationType Type{};
};

struct GameNotification {
    json::value InternalNotification; // the operating system's own record, kept as it is
    std::optional<int> Id;            // assigned when it is scheduled or queued
    LocalNotificationType Type{};
    std::string Title, Body;
    std::optional<std::string> Subtitle, Group;
    std::optional<int> BadgeNumber;
    bool ShouldAutoCancel = false;        // a tap removes it
    std::optional<DateTime> DeliveryTime; // UTC; absent: at once
    std::string DeliveredChannel;
    bool Scheduled = false; // with the operating system
    std::optional<std::string> SmallIcon, LargeIcon;
};
BOOST_DESCRIBE_STRUCT(GameNotification, (),
                      (InternalNotification, Id, Type, Title, Body, Subtitle, Group, BadgeNumber, ShouldAutoCancel,
                       DeliveryTime, DeliveredChannel, Scheduled, SmallIcon, LargeIcon))

/// A notification that has been neither delivered nor cancelled.
struct PendingNotification {
    bool Reschedule = false; // it survives the clearing when the app returns to the foreground
    GameNotification Notification;
};
using PendingNotificationList = std::vector<std::shared_ptr<PendingNotification>>;

enum class NotificationStyle { None = 0, NoSound = 2, Default = 3, Popup = 4 };
enum class PrivacyMode { Secret = -1, Private = 0, Public = 1 };

/// A category of notifications that the player can disable in the system settings.
struct GameNotificationChannel {
    std::string Id, Name, Description;
    bool ShowsBadge = false, ShowLights = false, Vibrates = false, HighPriority = false;
    NotificationStyle Style = NotificationStyle::Default;
    PrivacyMode Privacy = PrivacyMode::Private;
    std::vector<int> VibrationPattern;
};

class ILocalNotificationService {
public:
    virtual ~ILocalNotificationService() = default;
    /// Call it once, before any other method.
    virtual void Initialize() = 0;
    virtual void RegisterChannels(const std::vector<GameNotificationChannel>& channels) = 0;
    /// Replaces a pending notification of the same type.
    virtual std::shared_ptr<PendingNotification> ScheduleNotification(const GameNotificationTemplate& notification) = 0;
    virtual void CancelNotification(LocalNotificationType type) = 0;
    virtual void CancelAllNotifications() = 0;
};

} // namespace Korvane::Client

/// The file of pending notifications holds the type as a number.
template <> struct Common::JsonCodec<Korvane::Client::LocalNotificationType> {
    using Type = Korvane::Client::LocalNotificationType;
    static void Read(const json::value& from, Type& to, const JsonLocation& location) {
        int number = 0;
        ReadJson(from, number, location);
        to = Type(number);
    }
    static bool Write(const Type& from, json::value& to) { return WriteJson(int(from), to); }
};
