#pragma once
#include "client/platform/notifications/LocalNotifications.h"

namespace Korvane::Client {

/// Queues notifications while the app is in the foreground, and schedules them with the operating system when it goes
/// to the background. They are saved to a file until the app resumes.
class LocalNotificationService : public ILocalNotificationService {
public:
    /// Notifications due sooner than this after the app goes to the background are dropped.
    static constexpr TimeSpan MinimumNotificationTime = std::chrono::seconds(2);

    explicit LocalNotificationService(IGameNotificationsPlatform& platform) : _platform(platform) {}

    void Initialize() override;
    void RegisterChannels(const std::vector<GameNotificationChannel>& channels) override;
    void ScheduleNotification(GameNotification notification) override;
    void CancelNotification(LocalNotificationType type) override;
    void CancelAllNotifications() override;

private:
    void VerifyInitialized() const;
    void OnForeground();
    void OnBackground();
    void ScheduleWithSystem();
    void DropExpired();
    void OnDelivered(int id);

    IGameNotificationsPlatform& _platform;
    std::vector<GameNotification> _pending;
    std::vector<Subscription> _subscriptions; // empty until Initialize
    bool _isInForeground = true;
};

} // namespace Korvane::Client
