#pragma once
#include "client/platform/notifications/LocalNotifications.h"
#include "common/events/Event.h"
#include "engine/scene/Ref.h"

namespace Engine {
class IDiContainerAdapter;
}

namespace Korvane::Client {
class GameNotificationsManager;

/// Gives features access to the `GameNotificationsManager`, which it creates from its template.
class LocalNotificationService : public ILocalNotificationService {
public:
    explicit LocalNotificationService(const Engine::IDiContainerAdapter& container) : _container(container) {}
    ~LocalNotificationService() override;

    void Initialize() override;
    void RegisterChannels(const std::vector<GameNotificationChannel>& channels) override;
    std::shared_ptr<PendingNotification> ScheduleNotification(const GameNotificationTemplate& notification) override;
    void CancelNotification(LocalNotificationType type) override;
    void CancelAllNotifications() override;

private:
    GameNotificationsManager& Manager() const;

    const Engine::IDiContainerAdapter& _container;
    Engine::Ref<GameNotificationsManager> _manager;
    Subscription _delivered, _expired;
};

} // namespace Korvane::Client
