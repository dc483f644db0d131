#pragma once
#include "common/events/Event.h"
#include "common/json/Describe.h"
#include "common/numbers/DateTime.h"
#include <string>

/// Local notifications, shown by the operating system while the app is in the background.
namespace Korvane::Client {
using namespace Common;
using Common::Event; // not Model::Event

enum class LocalNotificationType { None, EnergyFull };
DESCRIBE_ENUM(LocalNotificationType, None, EnergyFull)

struct GameNotification {
    std::optional<int> Id; // assigned when it is scheduled
    LocalNotificationType Type{};
    std::string Title, Body;
    std::optional<int> BadgeNumber;
    DateTime DeliveryTime; // UTC
    std::string DeliveredChannel;
    bool Scheduled = false; // scheduled with the operating system
};
BOOST_DESCRIBE_STRUCT(GameNotification, (),
                      (Id, Type, Title, Body, BadgeNumber, DeliveryTime, DeliveredChannel, Scheduled))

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

/// The operating system's notification API.
class IGameNotificationsPlatform {
public:
    virtual ~IGameNotificationsPlatform() = default;
    Event<int> NotificationReceived; // the id of the delivered notification

    virtual void RegisterChannels(const std::vector<GameNotificationChannel>& channels) = 0;
    /// Replaces an earlier notification with the same id. Returns false if scheduling is unsupported.
    virtual bool ScheduleNotification(const GameNotification& notification) = 0;
    virtual void CancelNotification(int id) = 0;
    virtual void CancelAllScheduledNotifications() = 0;
};
/// No-op implementation for desktops.
class NullNotificationsPlatform : public IGameNotificationsPlatform {
public:
    void RegisterChannels(const std::vector<GameNotificationChannel>&) override {}
    bool ScheduleNotification(const GameNotification&) override { return false; }
    void CancelNotification(int) override {}
    void CancelAllScheduledNotifications() override {}
};

class ILocalNotificationService {
public:
    virtual ~ILocalNotificationService() = default;
    /// Call it once, before any other method.
    virtual void Initialize() = 0;
    virtual void RegisterChannels(const std::vector<GameNotificationChannel>& channels) = 0;
    /// Replaces a pending notification of the same type.
    virtual void ScheduleNotification(GameNotification notification) = 0;
    virtual void CancelNotification(LocalNotificationType type) = 0;
    virtual void CancelAllNotifications() = 0;
};

} // namespace Korvane::Client
