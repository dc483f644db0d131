/*
 * Keeps the bus's subscribers in one list and delivers a message by walking it. Every operation
 * holds the list's mutex until it returns, so a slow handler holds up other threads that publish
 * or subscribe. The type check and the filter are inside the `accepts` function that the base
 * class builds.
 */
#include "client/foundation/messages/TinyMessengerService.h"
#include "client/foundation/log/ILog.h"

namespace Korvane::Client {

Subscription TinyMessengerService::Add(std::unique_ptr<Subscriber> subscriber) {
    const std::lock_guard lock(_subscribers->mutex);
    return Subscription(_subscribers, _subscribers->Add(std::move(subscriber)));
}

void TinyMessengerService::Remove(const TypeId& type, const DelegateTarget& target) {
    const std::lock_guard lock(_subscribers->mutex);
    _subscribers->ForEach([&](auto& each) {
        const auto& subscriber = static_cast<Subscriber&>(each);
        // Types are compared by address, which works because `typeId` is one object per type. Only
        // the exact type matches: removing a base type's subscription leaves those to derived
        // types.
        if (subscriber.type == &type && subscriber.target == target) _subscribers->Remove(each.id);
    });
}

void TinyMessengerService::UnsubscribeAll() {
    const std::lock_guard lock(_subscribers->mutex);
    _subscribers->RemoveAll();
}

int TinyMessengerService::SubscriptionCount() const {
    const std::lock_guard lock(_subscribers->mutex);
    int count = 0;
    _subscribers->ForEach([&](auto&) { ++count; });
    return count;
}

void TinyMessengerService::Publish(const ITinyMessage& message) {
    const std::lock_guard lock(_subscribers->mutex);
    std::exception_ptr filterFailure;
    const auto accepts = [&](const Subscriber& subscriber) {
        try {
            // After one filter fails, the rest are declined. If the second of three filters
            // throws, the first subscriber has its message and the third gets none.
            return !filterFailure && subscriber.accepts(message);
        } catch (...) {
            filterFailure = std::current_exception();
            return false;
        }
    };
    const auto deliver = [&](auto& each) {
        const auto& subscriber = static_cast<const Subscriber&>(each);
        if (!accepts(subscriber)) return;
        try {
            subscriber.deliver(message);
        } catch (...) {
            Log::Instance().Error(std::current_exception());
        }
    };
    _subscribers->ForEach(deliver, true);
    // Rethrown only here, so that the walk over the list ends normally.
    if (filterFailure) std::rethrow_exception(filterFailure);
}

} // namespace Korvane::Client
