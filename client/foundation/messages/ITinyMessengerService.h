#pragma once
#include "client/foundation/messages/ITinyMessage.h"
#include "common/events/Delegate.h"
#include "common/events/Event.h"
#include "common/json/TypeName.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {
using namespace Common;

template <class TMessage> using DeliveryAction = std::function<void(const TMessage&)>;
template <class TMessage> using MessageFilter = std::function<bool(const TMessage&)>;

/// A subscription could not be added. Not used by the app.
struct TinyMessengerSubscriptionException : Exception {
    TinyMessengerSubscriptionException(const TypeId& messageType, const std::string& reason,
                                       std::exception_ptr innerException = {})
        : Exception("Unable to add subscription for " + std::string(messageType.name) + " : " + reason),
          InnerException(std::move(innerException)) {}
    std::exception_ptr InnerException;
};

/// Intercepts the delivery to a subscriber; `deliver` performs the normal delivery.
struct ITinyMessageProxy {
    virtual ~ITinyMessageProxy() = default;
    virtual void Deliver(const ITinyMessage& message, const std::function<void()>& deliver) = 0;
};

/// Delivers messages to the subscribers of their type, in the order of subscription. It delivers on the
/// thread that publishes, one publish at a time; other threads wait. Handlers may subscribe, unsubscribe and publish.
///
/// A subscription ends with what `Subscribe` returns. A component stores that:
///
///     AddSubscription(messenger.Subscribe<ButtonEventMessage>([this](auto& message) { Press(message.Id); }));
class ITinyMessengerService : public Service {
public:
    virtual ~ITinyMessengerService() = default;

    /// With a filter, only the messages that it accepts are delivered. An empty action throws an
    /// ArgumentNullException.
    template <std::derived_from<ITinyMessage> TMessage>
    [[nodiscard]] Subscription Subscribe(DeliveryAction<TMessage> deliveryAction, MessageFilter<TMessage> filter = {},
                                         std::shared_ptr<ITinyMessageProxy> proxy = {}) {
        return Add<TMessage>({}, std::move(deliveryAction), std::move(filter), std::move(proxy));
    }
    /// The same with an object and its method, by which `Unsubscribe` finds it: `Subscribe<M>({*this, &Deck::OnM})`.
    template <std::derived_from<ITinyMessage> TMessage>
    [[nodiscard]] Subscription Subscribe(const Delegate<void(const TMessage&)>& deliveryAction,
                                         MessageFilter<TMessage> filter = {},
                                         std::shared_ptr<ITinyMessageProxy> proxy = {}) {
        return Add<TMessage>(deliveryAction.target(), deliveryAction, std::move(filter), std::move(proxy));
    }
    /// The same with a weakly referenced action, which is called as long as it exists.
    template <std::derived_from<ITinyMessage> TMessage>
    [[nodiscard]] Subscription Subscribe(const std::weak_ptr<const DeliveryAction<TMessage>>& deliveryAction,
                                         MessageFilter<TMessage> filter = {},
                                         std::shared_ptr<ITinyMessageProxy> proxy = {}) {
        if (deliveryAction.expired()) throw ArgumentNullException("deliveryAction");
        const auto call = [deliveryAction](const TMessage& message) {
            if (const auto action = deliveryAction.lock()) (*action)(message);
        };
        return Add<TMessage>({}, call, std::move(filter), std::move(proxy));
    }

    /// Ends every subscription of this action to this type.
    template <std::derived_from<ITinyMessage> TMessage>
    void Unsubscribe(const Delegate<void(const TMessage&)>& deliveryAction) {
        Remove(typeId<TMessage>, deliveryAction.target());
    }
    /// Ends all subscriptions of all subscribers. A screen or battle that ends should end only its own.
    virtual void UnsubscribeAll() = 0;

    /// Delivers synchronously. A subscriber's exception is logged and delivery continues. A filter's exception aborts
    /// the delivery and is rethrown.
    virtual void Publish(const ITinyMessage& message) = 0;
    /// The same on a worker.
    template <std::derived_from<ITinyMessage> TMessage> Task<> PublishAsync(TMessage message) {
        return RunOnWorker([this, message = std::move(message)] { Publish(message); });
    }

protected:
    struct Subscriber : Subscribers::Subscriber {
        const TypeId* type = nullptr;
        DelegateTarget target{}; // of a delegate
        std::function<bool(const ITinyMessage&)> accepts;
        std::function<void(const ITinyMessage&)> deliver;
    };
    virtual Subscription Add(std::unique_ptr<Subscriber> subscriber) = 0;
    virtual void Remove(const TypeId& type, const DelegateTarget& target) = 0;

private:
    template <class TMessage>
    Subscription Add(DelegateTarget target, DeliveryAction<TMessage> action, MessageFilter<TMessage> filter,
                     std::shared_ptr<ITinyMessageProxy> proxy) {
        if (!action) throw ArgumentNullException("deliveryAction");
        auto subscriber = std::make_unique<Subscriber>();
        subscriber->type = &typeId<TMessage>;
        subscriber->target = target;
        subscriber->accepts = [filter = std::move(filter)](const ITinyMessage& message) {
            const auto* wanted = dynamic_cast<const TMessage*>(&message);
            return wanted && (!filter || filter(*wanted));
        };
        subscriber->deliver = [action = std::move(action), proxy = std::move(proxy)](const ITinyMessage& message) {
            const auto deliver = [&] { action(dynamic_cast<const TMessage&>(message)); };
            proxy ? proxy->Deliver(message, deliver) : deliver();
        };
        return Add(std::move(subscriber));
    }
};

} // namespace Korvane::Client
