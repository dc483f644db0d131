#include "client/platform/push/DunmarNotifications.h"
#include "client/foundation/log/ILog.h"
#include "common/checks/Checks.h"
#include "common/tasks/MainQueue.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

void DunmarNotifications::Register(const std::shared_ptr<INotificationListener>& listener) {
    VerifyNotNull(listener, "listener");
    std::unique_lock lock(_mutex);
    const auto status = _status;
    if (status != Status::Pending) _listener = listener;
    if (status == Status::Unregistered) _status = Status::Pending;
    const auto [token, isEnabled] = std::pair(_deviceToken, _isEnabled);
    lock.unlock(); // never call the listener under the lock

    if (status == Status::Registered) return listener->OnTokenReceived(token, isEnabled);
    if (status == Status::Pending)
        return listener->OnError(INotificationListener::ErrorType::InvalidState,
                                 "Wrong state! Registration is pending!");
    Start();
}

void DunmarNotifications::Start() {
    if (!_service) _service = _createService(*this);
    if (!_service) {
        const std::lock_guard lock(_mutex);
        _status = Status::Unregistered;
        throw NotSupportedException("The activity context is missing.");
    }
    _service->Connect();
    auto& world = Engine::World::Get();
    _resumed = world.Resumed.Subscribe([this] { _service->CheckActivityExtrasForClickedMessage(); });
    _quit = world.Quit.Subscribe([this] { Dispose(); });
}

void DunmarNotifications::Dispose() {
    Log::Instance().Info("Disposing DunmarNotifications service");
    _resumed.End();
    if (_service) _service->Disconnect();
    _service.reset();
}

void DunmarNotifications::TokenReceived(const std::string& deviceToken, bool isEnabled) {
    const std::lock_guard lock(_mutex);
    _status = Status::Registered;
    _deviceToken = deviceToken;
    _isEnabled = isEnabled;
    PostToListener([=](auto& listener) { listener.OnTokenReceived(deviceToken, isEnabled); });
}

void DunmarNotifications::RegistrationFailed(const std::string& message) {
    const std::lock_guard lock(_mutex);
    _status = Status::Unregistered;
    PostToListener([=](auto& listener) { listener.OnError(INotificationListener::ErrorType::SystemError, message); });
    _listener.reset();
}

void DunmarNotifications::NotificationReceived(const std::string& payload) {
    const std::lock_guard lock(_mutex);
    PostToListener([=](auto& listener) { listener.OnNotification(payload); });
}

template <class Call> void DunmarNotifications::PostToListener(Call call) const {
    MainQueue::Post([call = std::move(call), to = _listener] {
        if (const auto listener = to.lock()) call(*listener);
    });
}

} // namespace Korvane::Client
