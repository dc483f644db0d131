#pragma once
#include "common/events/Event.h"
#include "common/json/Describe.h"
#include "common/numbers/DateTime.h"
#include <string>

/// What the phone tells the player while the game sleeps.
namespace Korvane::Client {
using namespace Common;
using Common::Event; // the game data has events too

enum class LocalNotificationType { None, EnergyFull };
DESCRIBE_ENUM(LocalNotificationType, None, EnergyFull)

struct GameNotification {
    std::optional<int> Id; // given when it is scheduled
    LocalNotificationType Type{};
    std::string Title, Body;
    std::optional<int> BadgeNumber;
    DateTime DeliveryTime; // UTC
    std::string DeliveredChannel;
    bool Scheduled = false; // the phone has it
};
BOOST_DESCRIBE_STRUCT(GameNotification, (),
                      (Id, Type, Title, Body, BadgeNumber, DeliveryTime, DeliveredChannel, Scheduled))

enum class NotificationStyle { None = 0, NoSound = 2, Default = 3, Popup = 4 };
enum class PrivacyMode { Secret = -1, Private = 0, Public = 1 };

/// What the player can switch off in the phone's settings.
struct GameNotificationChannel {
    std::string Id, Name, Description;
    bool ShowsBadge = false, ShowLights = false, Vibrates = false, HighPriority = false;
    NotificationStyle Style = NotificationStyle::Default;
    PrivacyMode Privacy = PrivacyMode::Private;
    std::vector<int> VibrationPattern;
};

/// The phone's own facility.
class IGameNotificationsPlatform {
public:
    virtual ~IGameNotificationsPlatform() = default;
    Event<int> NotificationReceived; // one was shown; its id

    virtual void RegisterChannels(const std::vector<GameNotificationChannel>& channels) = 0;
    /// Takes the place of an earlier one with that id. False where nothing can be scheduled.
    virtual bool ScheduleNotification(const GameNotification& notification) = 0;
    virtual void CancelNotification(int id) = 0;
    virtual void CancelAllScheduledNotifications() = 0;
};
/// A desktop tells nothing while the game sleeps.
class SilentNotificationsPlatform : public IGameNotificationsPlatform {
public:
    void RegisterChannels(const std::vector<GameNotificationChannel>&) override {}
    bool ScheduleNotification(const GameNotification&) override { return false; }
    void CancelNotification(int) override {}
    void CancelAllScheduledNotifications() override {}
};

class ILocalNotificationService {
public:
    virtual ~ILocalNotificationService() = default;
    /// Once, before everything else.
    virtual void Initialize() = 0;
    virtual void RegisterChannels(const std::vector<GameNotificationChannel>& channels) = 0;
    /// There is one of each type: an earlier one is moved.
    virtual void ScheduleNotification(GameNotification notification) = 0;
    virtual void CancelNotification(LocalNotificationType type) = 0;
    virtual void CancelAllNotifications() = 0;
};

} // namespace Korvane::Client
