#pragma once
#include "client/foundation/messages/ITinyMessengerService.h"
#include "common/container/ServiceLocator.h"
#include "common/events/SignalBus.h"
#include "common/tasks/CancelToken.h"

namespace Korvane::Client {

/// Listens to one type of message for as long as it lives.
template <class T> class TemporaryMessageListener {
public:
    explicit TemporaryMessageListener(DeliveryAction<T> messageHandler)
        : _subscription(ServiceLocator<ITinyMessengerService>::Service().Subscribe<T>(std::move(messageHandler))) {}

private:
    Subscription _subscription;
};

/// Listens to one type of signal for as long as it lives.
template <class T> class TemporarySignalListener {
public:
    TemporarySignalListener(ISignalBusAdapter& signalBus, DeliveryAction<T> messageHandler)
        : _signalBus(signalBus), _messageHandler(std::move(messageHandler)) {
        _signalBus.Subscribe<T>({*this, &TemporarySignalListener::OnMessageReceived});
    }
    TemporarySignalListener(const TemporarySignalListener&) = delete;
    ~TemporarySignalListener() { _signalBus.TryUnsubscribe<T>({*this, &TemporarySignalListener::OnMessageReceived}); }

private:
    void OnMessageReceived(const T& signal) { _messageHandler(signal); }

    ISignalBusAdapter& _signalBus;
    const DeliveryAction<T> _messageHandler;
};

/// Completes its task with the first value received, from any thread.
template <class T> class FirstValueAwaiter {
public:
    Common::Task<T> Task() const { return _received.task(); }

protected:
    DeliveryAction<T> Receive() const {
        return [received = _received](const T& message) {
            MainQueue::Post([received, message] { received.Set(message); });
        };
    }
    Completion<T> _received;
};

/// Awaits the next message of a type: `co_await AsyncTemporaryMessageListener<ButtonEventMessage>().Task()`. Destroying
/// the listener cancels the wait. Not used by the app.
template <class T> class AsyncTemporaryMessageListener : public FirstValueAwaiter<T> {
    TemporaryMessageListener<T> _listener{this->Receive()};
};

/// The same for a signal. A cancelled token ends the wait as `Cancelled`.
template <class T> class AsyncTemporarySignalListener : public FirstValueAwaiter<T> {
public:
    AsyncTemporarySignalListener(ISignalBusAdapter& signalBus, const CancelToken& cancellationToken)
        : _listener(signalBus, this->Receive()), _cancelled(cancellationToken.OnCancel([received = this->_received] {
              received.Fail(std::make_exception_ptr(Cancelled()));
          })) {}

private:
    TemporarySignalListener<T> _listener;
    Subscription _cancelled;
};

} // namespace Korvane::Client
