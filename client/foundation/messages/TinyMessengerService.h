/*
 * The message bus itself, with its subscribers in a list that brings its own mutex.
 */
#pragma once
#include "client/foundation/messages/ITinyMessengerService.h"
#include "common/events/LockedSubscribers.h"

namespace Korvane::Client {

class TinyMessengerService : public ITinyMessengerService {
public:
    void UnsubscribeAll() override;
    void Publish(const ITinyMessage& message) override;
    /// For finding subscriptions that outlive their use.
    int SubscriptionCount() const;

protected:
    Subscription Add(std::unique_ptr<Subscriber> subscriber) override;
    void Remove(const TypeId& type, const DelegateTarget& target) override;

private:
    // Shared because `Add` also hands this pointer to the `Subscription` that it returns, which
    // ends the subscription through the list.
    const std::shared_ptr<LockedSubscribers> _subscribers = std::make_shared<LockedSubscribers>();
};

} // namespace Korvane::Client
