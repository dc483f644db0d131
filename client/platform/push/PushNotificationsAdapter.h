#pragma once
#include "client/platform/push/DunmarNotifications.h"
#include "client/platform/push/IPushNotificationsAdapter.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {
namespace Vantor {
class PlatformClient;
class PushNotifications;
} // namespace Vantor

class PushNotificationsAdapter : public IPushNotificationsAdapter,
                                 public INotificationListener,
                                 public std::enable_shared_from_this<PushNotificationsAdapter> {
public:
    PushNotificationsAdapter(Vantor::PlatformClient& platform, DunmarNotifications& notifications)
        : _platform(platform), _notifications(notifications) {}

    void Initialize() override;

    void OnTokenReceived(const std::string& deviceToken, bool isEnabled) override;
    void OnNotification(const std::string& payload) override;
    void OnError(ErrorType type, const std::string& message) override;

private:
    Task<> RegisterPushDevice(std::string token, bool isEnabled);
    void HandlePushMessage(const std::string& message);
    Task<> ReportPushClick(std::string campaignId);

    Vantor::PlatformClient& _platform;
    DunmarNotifications& _notifications;
    std::shared_ptr<Vantor::PushNotifications> _service; // null before the device token has arrived
    bool _pushServiceInitialized = false;
};

} // namespace Korvane::Client
