#pragma once
#include "client/platform/notifications/LocalNotifications.h"

namespace Korvane::Client {

/// Keeps the notifications while the game is played, and hands them to the phone when it goes to the background. A file
/// keeps them until the player is back.
class LocalNotificationService : public ILocalNotificationService {
public:
    /// One that would come sooner after the game has gone to the background is dropped.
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
    void HandToPhone();
    void DropExpired();
    void OnDelivered(int id);

    IGameNotificationsPlatform& _platform;
    std::vector<GameNotification> _pending;
    std::vector<Subscription> _subscriptions; // none before it is initialised
    bool _isInForeground = true;
};

} // namespace Korvane::Client
