/*
 * Checks the message bus: who receives a message, in which order, and what happens when handlers
 * subscribe, leave, publish, throw or run on two threads. The fixture owns a bus, makes it
 * available through the global container, and collects the names of the handlers that ran. Press()
 * publishes one button message and returns that log, so most tests are a series of subscription
 * changes, each followed by a Press(). The last two tests await a single message or signal through
 * temporary listeners.
 */
#include "client/foundation/messages/Messages.h"
#include "client/foundation/messages/TemporaryListeners.h"
#include "client/foundation/messages/TinyMessengerService.h"
#include "common/container/Container.h"
#include "tests/common/MainThread.h"
#include <thread>

using namespace Korvane::Client;
using testing::ElementsAre, testing::IsEmpty;

namespace {

struct MessagesTest : MainThread {
    Container container;
    TinyMessengerService bus;
    std::vector<std::string> eventLog;
    std::vector<Subscription> subscriptions;

    MessagesTest() {
        container.BindInstance<ITinyMessengerService>(bus);
        // The awaiting listener for messages is created without a bus, so it depends on this
        // global container to find one.
        container.SetAsGlobal();
    }
    auto Note(std::string who) {
        return [this, who](const auto&) { eventLog.push_back(who); };
    }
    auto Press(const std::string& id = "") {
        bus.Publish(ButtonEventMessage(id));
        // Empties the log while returning it, so each call shows only its own deliveries. If
        // Publish throws, this line is not reached and the log stays in the fixture.
        return std::exchange(eventLog, {});
    }
    void OnButton(const ButtonEventMessage& message) { eventLog.push_back("method " + message.Id); }
};

TEST_F(MessagesTest, AreDeliveredToMatchingSubscribers) {
    const auto weak = std::make_shared<DeliveryAction<ButtonEventMessage>>(Note("weak"));
    // Subscribing to the base type receives every kind of message, so "any" appears for button
    // messages while "loading" does not.
    subscriptions.push_back(bus.Subscribe<ITinyMessage>(Note("any")));
    subscriptions.push_back(bus.Subscribe<LoadingEventMessage>(Note("loading")));
    subscriptions.push_back(bus.Subscribe<ButtonEventMessage>({*this, &MessagesTest::OnButton}));
    // The same method is subscribed twice on purpose: duplicates are kept and each is called.
    subscriptions.push_back(bus.Subscribe<ButtonEventMessage>({*this, &MessagesTest::OnButton}));
    subscriptions.push_back(
        bus.Subscribe<ButtonEventMessage>(Note("filtered"), [](auto& message) { return message.Id == "b"; }));
    subscriptions.push_back(
        bus.Subscribe<ButtonEventMessage>(std::weak_ptr<const DeliveryAction<ButtonEventMessage>>(weak)));
    EXPECT_THAT(Press("a"), ElementsAre("any", "method a", "method a", "weak"));
    EXPECT_THAT(Press("b"), ElementsAre("any", "method b", "method b", "filtered", "weak"));

    // Matches by object and method rather than by subscription, and removes both duplicates at
    // once.
    bus.Unsubscribe<ButtonEventMessage>({*this, &MessagesTest::OnButton});
    EXPECT_THAT(Press("a"), ElementsAre("any", "weak"));
    // The last entry is the weakly held action, so dropping its subscription silences "weak"
    // although the action itself is still alive.
    subscriptions.pop_back();
    EXPECT_THAT(Press("a"), ElementsAre("any"));
    bus.UnsubscribeAll();
    EXPECT_THAT(Press("a"), IsEmpty());

    const auto others = bus.Subscribe<ButtonEventMessage>(Note("others"));
    subscriptions.clear(); // ended subscriptions must not remove later ones
    EXPECT_THAT(Press("a"), ElementsAre("others"));
}

TEST_F(MessagesTest, HandlersMayChangeSubscriptionsDuringDelivery) {
    Subscription leaving, added;
    // One handler does everything at once: it leaves, adds a subscriber, publishes a nested
    // message and throws. It must be able to finish although its own subscription has already
    // ended.
    leaving = bus.Subscribe<ButtonEventMessage>([&](auto&) {
        leaving.End();
        eventLog.push_back("leaving");
        added = bus.Subscribe<ButtonEventMessage>(Note("added"));
        bus.Publish(LoadingEventMessage("nested"));
        throw Exception("broken");
    });
    subscriptions.push_back(bus.Subscribe<ButtonEventMessage>(Note("next"))); // moves to the place of the one that left
    subscriptions.push_back(
        bus.Subscribe<LoadingEventMessage>([this](auto& message) { eventLog.push_back(message.LoadingText); }));
    // The nested message is delivered in full before the outer one goes on. The exception stops
    // neither "next" nor "added", which joined in time for the current message.
    EXPECT_THAT(Press(), ElementsAre("leaving", "nested", "next", "added"));
    // A handler's exception goes to the log instead of to the publisher.
    EXPECT_THAT(log.Take(), ElementsAre("broken"));
    EXPECT_THAT(Press(), ElementsAre("next", "added"));
}

TEST_F(MessagesTest, ThrowingFilterAbortsTheDelivery) {
    for (const auto* name : {"first", "second"}) subscriptions.push_back(bus.Subscribe<ButtonEventMessage>(Note(name)));
    const auto filter = bus.Subscribe<ButtonEventMessage>(Note(""), [](auto&) -> bool { throw Exception("filter"); });
    const auto behind = bus.Subscribe<ButtonEventMessage>(Note("behind"));
    // Unlike a handler's exception, one from a filter leaves Publish. The two subscribers ahead of
    // it have been served by then, and "behind" never is.
    EXPECT_THROW(Press(), Exception);
    EXPECT_THAT(eventLog, ElementsAre("first", "second"));
}

TEST_F(MessagesTest, EmptyActionIsRefused) {
    EXPECT_THROW((void)bus.Subscribe(DeliveryAction<ButtonEventMessage>()), ArgumentNullException);
}

TEST_F(MessagesTest, PublishingIsThreadSafe) {
    int received = 0; // guarded by the bus alone
    const auto publish = [&] {
        for (int i = 0; i < 500; ++i) {
            const auto own = bus.Subscribe<LoadingEventMessage>([&](auto&) { ++received; });
            bus.Publish(LoadingEventMessage(""));
        }
    };
    std::thread other(publish);
    publish();
    other.join();
    // The two threads publish 1000 messages in all, and each reaches at least the publisher's own
    // subscriber. The other thread has at most one more at that moment, so 2000 is the upper
    // bound.
    EXPECT_GE(received, 1000);
    EXPECT_LE(received, 2000);
}

TEST_F(MessagesTest, AsyncListenerReturnsTheFirstMessage) {
    const auto press = []() static -> Task<std::string> {
        // The temporary listener lives until the end of this whole expression, and so throughout
        // the wait.
        co_return (co_await AsyncTemporaryMessageListener<ButtonEventMessage>().Task()).Id;
    };
    const auto pressed = press();
    RunFrame();
    EXPECT_FALSE(pressed.done());
    // Both messages are published before the coroutine is awaited, yet only the first may become
    // its result.
    bus.Publish(ButtonEventMessage("first"));
    bus.Publish(ButtonEventMessage("second"));
    EXPECT_EQ(Await(pressed), "first");
}

TEST_F(MessagesTest, AsyncSignalListenerEndsOnFirstSignalOrCancel) {
    SignalBus signals;
    signals.Declare<int>();
    const CancelSource cancel;
    const AsyncTemporarySignalListener<int> first(signals, cancel.token());
    signals.Fire(1);
    signals.Fire(2);
    // Both signals were fired before anyone awaited, so the listener has to keep the first value,
    // 1, and ignore the second.
    EXPECT_EQ(Await(first.Task()), 1);
    const AsyncTemporarySignalListener<int> second(signals, cancel.token());
    cancel.Cancel();
    EXPECT_THROW(Await(second.Task()), Cancelled);
}

} // namespace
