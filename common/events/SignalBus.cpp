#include "common/events/SignalBus.h"
#include <algorithm>

namespace Common {

void SignalBus::Declare(const TypeId& type) {
    const std::lock_guard lock(_mutex);
    _signals.try_emplace(&type);
}

SignalBus::Subscribers& SignalBus::SubscribersOf(const TypeId& type) {
    if (const auto found = _signals.find(&type); found != _signals.end()) return found->second;
    throw InvalidOperationException("The signal " + std::string(type.name) + " is not declared.");
}

void SignalBus::Deliver(const TypeId& type, const void* signal) {
    const std::lock_guard lock(_mutex);
    const auto subscribers = SubscribersOf(type); // a copy, for callbacks may change the list
    std::vector<std::exception_ptr> failures;
    for (const auto& subscriber : subscribers) try {
            if (subscriber->subscribed) subscriber->callback(signal);
        } catch (...) {
            failures.push_back(std::current_exception());
        }
    ThrowAggregate(std::move(failures));
}

void SignalBus::Add(const TypeId& type, DelegateTarget target, std::function<void(const void*)> callback) {
    const std::lock_guard lock(_mutex);
    SubscribersOf(type).push_back(std::make_shared<Subscriber>(target, std::move(callback)));
}

bool SignalBus::Remove(const TypeId& type, const DelegateTarget& target) {
    const std::lock_guard lock(_mutex);
    auto& subscribers = SubscribersOf(type);
    const auto found = std::ranges::find(subscribers, target, &Subscriber::target);
    if (found == subscribers.end()) return false;
    (*found)->subscribed = false;
    subscribers.erase(found);
    return true;
}

} // namespace Common
