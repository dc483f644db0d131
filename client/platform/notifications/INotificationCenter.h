#pragma once
#include "client/platform/notifications/LocalNotifications.h"
#include "common/events/Event.h"

namespace Korvane::Client {

/// The operating system's notification API.
class INotificationCenter {
public:
    virtual ~INotificationCenter() = default;
    Common::Event<const GameNotification&> Received; // delivered while the app runs

    virtual void RegisterChannel(const GameNotificationChannel& channel) = 0;
    /// Returns the notification's id, or a new one if it has none.
    virtual int Send(const GameNotification& notification) = 0;
    virtual void Update(int id, const GameNotification& notification, const std::string& channelId) = 0;
    virtual void Cancel(int id) = 0;
    virtual void CancelAll() = 0;
};

/// For desktops, which show nothing.
class NullNotificationCenter : public INotificationCenter {
public:
    void RegisterChannel(const GameNotificationChannel&) override {}
    int Send(const GameNotification& notification) override { return notification.Id.value_or(++_lastId); }
    void Update(int, const GameNotification&, const std::string&) override {}
    void Cancel(int) override {}
    void CancelAll() override {}

private:
    int _lastId = 0;
};

} // namespace Korvane::Client
