#pragma once
#include "client/foundation/messages/ITinyMessengerService.h"

namespace Korvane::Client {

class TinyMessengerService : public ITinyMessengerService {
public:
    TinyMessengerService();
    void UnsubscribeAll() override;
    void Publish(const ITinyMessage& message) override;

protected:
    Subscription Add(std::unique_ptr<Subscriber> subscriber) override;
    void Remove(const TypeId& type, const DelegateTarget& target) override;

private:
    struct LockedSubscribers;
    const std::shared_ptr<LockedSubscribers> _subscribers;
};

} // namespace Korvane::Client
