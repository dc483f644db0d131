#pragma once
#include "common/events/Event.h"
#include <mutex>
#include <string>

namespace Korvane::Client {
using namespace Common;

/// The native push messaging service. It calls a `DunmarNotifications` back on any thread.
class IMessagingService {
public:
    virtual ~IMessagingService() = default;
    virtual void Connect() = 0;
    virtual void Disconnect() = 0;
    /// Reports again the message that was tapped to bring the app to the foreground.
    virtual void CheckActivityExtrasForClickedMessage() = 0;
};

/// Receives push callbacks on the main thread.
class INotificationListener {
public:
    enum class ErrorType { InvalidState, SystemError };
    virtual ~INotificationListener() = default;
    virtual void OnTokenReceived(const std::string& deviceToken, bool isEnabled) = 0;
    virtual void OnNotification(const std::string& payload) = 0;
    virtual void OnError(ErrorType type, const std::string& message) = 0;
};

/// Forwards the native service's push callbacks to the main thread.
class DunmarNotifications {
public:
    /// Creates the native service; returns null if there is none.
    using ServiceFactory = std::function<std::unique_ptr<IMessagingService>(DunmarNotifications&)>;
    explicit DunmarNotifications(ServiceFactory createService) : _createService(std::move(createService)) {}

    /// Sets the only listener. It gets the device token at once if that is known, else later. Throws a
    /// NotSupportedException if there is no native service.
    void Register(const std::shared_ptr<INotificationListener>& listener);

    // ---- called by the native service, on any thread
    void TokenReceived(const std::string& deviceToken, bool isEnabled);
    void RegistrationFailed(const std::string& message);
    void NotificationReceived(const std::string& payload);

private:
    enum class Status { Unregistered, Pending, Registered };
    void Start();
    void Dispose();
    template <class Call> void PostToListener(Call call) const;

    const ServiceFactory _createService;
    std::unique_ptr<IMessagingService> _service;
    Subscription _resumed, _quit;

    std::mutex _mutex; // guards the members below
    Status _status = Status::Unregistered;
    std::weak_ptr<INotificationListener> _listener;
    std::string _deviceToken;
    bool _isEnabled = false;
};

} // namespace Korvane::Client
