#pragma once
#include "client/platform/notifications/LocalNotifications.h"
#include "engine/scene/Component.h"

namespace Korvane::Client {
class INotificationCenter;

/// Flags.
enum class OperatingMode {
    NoQueue = 0,
    Queue = 1,                   // notifications go to the operating system only when the app leaves the foreground
    ClearOnForegrounding = 2,    // the scheduled ones are cancelled when it returns
    RescheduleAfterClearing = 4, // but those marked `Reschedule` are scheduled again
    QueueAndClear = 3,
    QueueClearAndReschedule = 7
};
DESCRIBE_ENUM(OperatingMode, NoQueue, Queue, ClearOnForegrounding, RescheduleAfterClearing, QueueAndClear,
              QueueClearAndReschedule)

/// Keeps the list of pending notifications and hands them to the operating system. Before `Initialize` every operation
/// throws an InvalidOperationException.
class GameNotificationsManager : public Engine::Component {
public:
    using Pending = std::shared_ptr<PendingNotification>;
    /// Queued notifications that are due sooner than this when the app goes to the background are dropped.
    static constexpr TimeSpan MinimumNotificationTime = std::chrono::seconds(2);

    OperatingMode mode = OperatingMode::QueueClearAndReschedule;
    bool useAutoBadge = true; // numbers the badges of queued notifications by their delivery times
    Common::Event<const PendingNotification&> LocalNotificationDelivered, LocalNotificationExpired;

    void Construct(INotificationCenter& center) { _center = &center; }
    /// Restores the saved notifications. Call it once.
    void Initialize();
    /// The first channel is the default one.
    void RegisterChannels(const std::vector<GameNotificationChannel>& channels);

    /// Updates the pending notification of the same type, if there is one.
    Pending ScheduleNotification(const GameNotificationTemplate& notification);
    Pending ScheduleNotification(GameNotification notification);
    /// Replaces the entry by a new one with the same id.
    Pending UpdateScheduledNotification(Pending pending, GameNotification notification);

    /// Cancels the first one of that type, if there is one.
    void CancelNotification(LocalNotificationType type);
    void CancelNotification(Pending pending);
    void CancelNotifications(const PendingNotificationList& list);
    void CancelAllNotifications();
    void CancelAllNotifications(LocalNotificationType type);

    const PendingNotificationList& PendingNotifications() const { return _pending; }
    /// Null if there is none.
    Pending GetFirstScheduledNotificationOfType(LocalNotificationType type) const;
    PendingNotificationList GetAllScheduledNotificationsOfType(LocalNotificationType type) const;

    BOOST_DESCRIBE_CLASS(GameNotificationsManager, (Engine::Component), (mode, useAutoBadge), (), ())

private:
    void Created() override;
    void Updated() override;
    void VerifyInitialized() const;
    bool Has(OperatingMode flag) const { return int(mode) & int(flag); }
    Pending Add(GameNotification notification);
    int NewId() const;
    void Send(GameNotification& notification);
    void SendQueued();
    void OnNotificationReceived(const GameNotification& notification);
    void OnForeground();
    void OnBackground();

    INotificationCenter* _center = nullptr;
    PendingNotificationList _pending;
    std::string _defaultChannelId;
    bool _initialized = false, _inForeground = false;
};

} // namespace Korvane::Client
