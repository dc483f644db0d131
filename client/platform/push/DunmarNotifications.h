#pragma once
#include "common/events/Event.h"
#include <mutex>
#include <string>

namespace Korvane::Client {
using namespace Common;

/// The phone's component for push messages. It reports to a `DunmarNotifications`, on any thread.
class IMessagingService {
public:
    virtual ~IMessagingService() = default;
    virtual void Connect() = 0;
    virtual void Disconnect() = 0;
    /// Has the message reported again whose tap brought the app to the front.
    virtual void CheckActivityExtrasForClickedMessage() = 0;
};

/// Hears of push messages on the main thread.
class INotificationListener {
public:
    enum class ErrorType { InvalidState, SystemError };
    virtual ~INotificationListener() = default;
    virtual void OnTokenReceived(const std::string& deviceToken, bool isEnabled) = 0;
    virtual void OnNotification(const std::string& payload) = 0;
    virtual void OnError(ErrorType type, const std::string& message) = 0;
};

/// Brings what the phone says of push messages to the main thread.
class DunmarNotifications {
public:
    /// Makes the phone's component; null where there is none.
    using ServiceFactory = std::function<std::unique_ptr<IMessagingService>(DunmarNotifications&)>;
    explicit DunmarNotifications(ServiceFactory connect) : _connect(std::move(connect)) {}

    /// There is one listener. It gets the device's token now when that is known, else later. Throws a
    /// NotSupportedException where there is no phone.
    void Register(const std::shared_ptr<INotificationListener>& listener);

    // ---- for the phone's component, on any thread
    void TokenReceived(const std::string& deviceToken, bool isEnabled);
    void RegistrationFailed(const std::string& message);
    void NotificationReceived(const std::string& payload);

private:
    enum class Status { Unregistered, Pending, Registered };
    void Start();
    void Dispose();
    template <class Call> void Tell(Call call) const;

    const ServiceFactory _connect;
    std::unique_ptr<IMessagingService> _service;
    Subscription _resumed, _quit;

    std::mutex _mutex; // for what follows
    Status _status = Status::Unregistered;
    std::weak_ptr<INotificationListener> _listener;
    std::string _deviceToken;
    bool _isEnabled = false;
};

} // namespace Korvane::Client
