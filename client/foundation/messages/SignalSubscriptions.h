#pragma once
#include "client/foundation/messages/TemporaryListeners.h"

namespace Korvane::Client {

/// Listens to signals of several types for as long as it lives.
class SignalSubscriptions {
public:
    explicit SignalSubscriptions(ISignalBusAdapter& signalBus) : _signalBus(signalBus) {}

    template <class Signal> void Add(DeliveryAction<Signal> handler) {
        _listeners.push_back(std::make_shared<TemporarySignalListener<Signal>>(_signalBus, std::move(handler)));
    }

private:
    ISignalBusAdapter& _signalBus;
    std::vector<std::shared_ptr<void>> _listeners;
};

} // namespace Korvane::Client
