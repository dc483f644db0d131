#pragma once
#include "common/errors/Errors.h"
#include "common/events/Delegate.h"
#include "common/json/TypeName.h"
#include <map>
#include <memory>
#include <mutex>
#include <vector>

namespace Common {

/// Delivers signals to the subscribers of exactly their type.
class ISignalBusAdapter {
public:
    virtual ~ISignalBusAdapter() = default;

    /// Calls every subscriber synchronously on the calling thread, then rethrows their exceptions. Only one thread
    /// delivers at a time, and others wait. So a subscriber that has left is never called again, from any thread.
    /// Callbacks may subscribe, unsubscribe and fire.
    template <class Signal> void Fire(const Signal& signal) { Deliver(typeId<Signal>, &signal); }

    template <class Signal> void Subscribe(Delegate<void(const Signal&)> callback) {
        Add(typeId<Signal>, callback.target(),
            [callback](const void* signal) { callback(*static_cast<const Signal*>(signal)); });
    }
    /// Throws an InvalidOperationException when the callback is not subscribed.
    template <class Signal> void Unsubscribe(const Delegate<void(const Signal&)>& callback) {
        if (!Remove(typeId<Signal>, callback.target()))
            throw InvalidOperationException("The callback is not subscribed to " + std::string(TypeName<Signal>()) +
                                            ".");
    }
    template <class Signal> void TryUnsubscribe(const Delegate<void(const Signal&)>& callback) {
        Remove(typeId<Signal>, callback.target());
    }

protected:
    virtual void Deliver(const TypeId& type, const void* signal) = 0;
    virtual void Add(const TypeId& type, DelegateTarget target, std::function<void(const void*)> callback) = 0;
    virtual bool Remove(const TypeId& type, const DelegateTarget& target) = 0;
};

/// The app's signal bus. Each signal type must be declared before it is used.
class SignalBus : public ISignalBusAdapter {
public:
    template <class Signal> void Declare() { Declare(typeId<Signal>); }

private:
    struct Subscriber {
        DelegateTarget target;
        std::function<void(const void*)> callback;
        bool subscribed = true;
    };
    using Subscribers = std::vector<std::shared_ptr<Subscriber>>;

    void Declare(const TypeId& type);
    void Deliver(const TypeId& type, const void* signal) override;
    void Add(const TypeId& type, DelegateTarget target, std::function<void(const void*)> callback) override;
    bool Remove(const TypeId& type, const DelegateTarget& target) override;
    Subscribers& SubscribersOf(const TypeId& type);

    std::recursive_mutex _mutex;
    std::map<const TypeId*, Subscribers> _signals;
};

} // namespace Common
