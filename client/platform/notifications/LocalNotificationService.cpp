#include "client/platform/notifications/LocalNotificationService.h"
#include "client/foundation/log/ILog.h"
#include "client/platform/notifications/GameNotificationsManager.h"
#include "engine/assets/DiContainerAdapter.h"
#include <fmt/format.h>

namespace Korvane::Client {

static auto LogAs(const char* prefix) {
    return [prefix](const PendingNotification& pending) {
        const auto& id = pending.Notification.Id;
        Log::Instance().Info(prefix + pending.Notification.Title + (id ? fmt::format("({})", *id) : "(no ID)"));
    };
}

LocalNotificationService::~LocalNotificationService() {
    if (_manager) _manager->object().Destroy();
}

void LocalNotificationService::Initialize() {
    if (_manager) throw InvalidOperationException("The LocalNotificationService has already been initialized.");
    _manager = _container.InstantiateTemplateResourceForComponent<GameNotificationsManager>("GameNotificationsManager");
    _delivered = _manager->LocalNotificationDelivered.Subscribe(LogAs("Local notification delivered: "));
    _expired = _manager->LocalNotificationExpired.Subscribe(LogAs("Local notification expired: "));
    _manager->Initialize();
}

GameNotificationsManager& LocalNotificationService::Manager() const {
    if (!_manager) throw InvalidOperationException("The LocalNotificationService has not been initialized.");
    return *_manager;
}

void LocalNotificationService::RegisterChannels(const std::vector<GameNotificationChannel>& channels) {
    Manager().RegisterChannels(channels);
}

std::shared_ptr<PendingNotification>
LocalNotificationService::ScheduleNotification(const GameNotificationTemplate& notification) {
    return Manager().ScheduleNotification(notification);
}

void LocalNotificationService::CancelNotification(LocalNotificationType type) { Manager().CancelNotification(type); }
void LocalNotificationService::CancelAllNotifications() { Manager().CancelAllNotifications(); }

} // namespace Korvane::Client
