#include "common/events/Event.h"
#include "common/events/SignalBus.h"
#include <atomic>
#include <gmock/gmock.h>
#include <latch>
#include <thread>

using namespace Common;
using testing::ElementsAre;

TEST(Event, SubscribersMayChangeDuringACall) {
    std::vector<std::string> calls;
    auto event = std::make_unique<Event<int>>();
    Subscription first, second, third, added;
    first = event->Subscribe([&](int round) {
        calls.push_back("first");
        if (round == 1) {
            first.End(); // itself
            second.End();
            for (int i = 0; i < 100; ++i) added = event->Subscribe([&](int) { calls.push_back("added"); });
        }
    });
    second = event->Subscribe([&](int) { calls.push_back("second"); });
    third = event->Subscribe([&](int round) {
        calls.push_back("third");
        if (round == 3) event.reset();
    });
    const auto last = event->Subscribe([&](int) { calls.push_back("last"); });

    (*event)(1);
    EXPECT_THAT(std::exchange(calls, {}), ElementsAre("first", "third", "last"));
    (*event)(2);
    EXPECT_THAT(std::exchange(calls, {}), ElementsAre("third", "last", "added"));
    (*event)(3);
    EXPECT_THAT(calls, ElementsAre("third"));
}

TEST(Event, FailingCallbackDoesNotStopOthers) {
    ErrorLogCapture log;
    int calls = 0;
    Event<> event;
    const auto failing = event.Subscribe([] { throw FormatException("wrong"); });
    const auto next = event.Subscribe([&] { ++calls; });
    event();
    EXPECT_EQ(calls, 1);
    EXPECT_THAT(log.Take(), ElementsAre(testing::HasSubstr("wrong")));
}

TEST(Event, UnsubscribingReleasesCaptures) {
    const auto held = std::make_shared<int>();
    Event<> event;
    auto subscription = event.Subscribe([held] {});
    subscription = event.Subscribe([held] {});
    EXPECT_EQ(held.use_count(), 2);
    subscription.End();
    EXPECT_EQ(held.use_count(), 1);
    EXPECT_FALSE(event.HasSubscribers());
}

namespace {
struct Deck {
    virtual ~Deck() = default;
    virtual void Draw(int count) { drawn += count; }
    void Drop(int count) { drawn -= count; }
    int drawn = 0;
};
struct TutorialDeck : Deck {
    void Draw(int) override { drawn = 1; }
};
void Ignore(int) {}

} // namespace

TEST(Delegate, ComparesByTarget) {
    using OnCount = Delegate<void(int)>;
    Deck deck, other;
    const OnCount draw(deck, &Deck::Draw);
    EXPECT_EQ(draw, OnCount(deck, &Deck::Draw));
    for (const auto& different : {OnCount(deck, &Deck::Drop), OnCount(other, &Deck::Draw), OnCount(Ignore)})
        EXPECT_NE(draw, different);
    EXPECT_EQ(OnCount(Ignore), OnCount(Ignore));
}

TEST(Delegate, CallsMethodsVirtually) {
    using OnCount = Delegate<void(int)>;
    Deck deck;
    TutorialDeck tutorial;
    const OnCount draw(deck, &Deck::Draw);
    draw(3);
    OnCount(tutorial, &Deck::Draw)(3);
    EXPECT_EQ(deck.drawn, 3);
    EXPECT_EQ(tutorial.drawn, 1);
}

namespace {
struct Tapped {
    int card;
};
struct Hand {
    void OnTapped(const Tapped& signal) { cards.push_back(signal.card); }
    std::vector<int> cards;
};
/// Unsubscribes the hand during delivery, then throws.
struct Unsubscriber {
    void OnTapped(const Tapped&) {
        bus.Unsubscribe<Tapped>({hand, &Hand::OnTapped});
        throw FormatException("caught");
    }
    ISignalBusAdapter& bus;
    Hand& hand;
};
} // namespace

TEST(SignalBus, SkipsSubscribersRemovedDuringDelivery) {
    SignalBus bus;
    bus.Declare<Tapped>();
    bus.Fire(Tapped{1});
    Hand removed, other;
    Unsubscriber unsubscriber(bus, removed);
    bus.Subscribe<Tapped>({unsubscriber, &Unsubscriber::OnTapped});
    bus.Subscribe<Tapped>({removed, &Hand::OnTapped});
    bus.Subscribe<Tapped>({other, &Hand::OnTapped});
    std::thread([&] { EXPECT_THROW(bus.Fire(Tapped{2}), FormatException); }).join();
    EXPECT_THAT(removed.cards, ElementsAre());
    EXPECT_THAT(other.cards, ElementsAre(2));
}

TEST(SignalBus, UnsubscribingWaitsForADeliveryOnAnotherThread) {
    struct Slow {
        void OnTapped(const Tapped&) {
            started.count_down();
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            ended = true;
        }
        std::latch started{1};
        std::atomic<bool> ended = false;
    } slow;
    SignalBus bus;
    bus.Declare<Tapped>();
    bus.Subscribe<Tapped>({slow, &Slow::OnTapped});
    std::jthread firing([&] { bus.Fire(Tapped{1}); });
    slow.started.wait();
    bus.Unsubscribe<Tapped>({slow, &Slow::OnTapped});
    EXPECT_TRUE(slow.ended); // so it can be destroyed now
}

TEST(SignalBus, RejectsUndeclaredSignals) {
    SignalBus bus;
    Hand hand;
    EXPECT_THROW(bus.Fire(Tapped{1}), InvalidOperationException);
    EXPECT_THROW(bus.Subscribe<Tapped>({hand, &Hand::OnTapped}), InvalidOperationException);
}

TEST(SignalBus, OnlyTryUnsubscribeAcceptsAnUnknownCallback) {
    SignalBus bus;
    Hand hand;
    bus.Declare<Tapped>();
    EXPECT_THROW(bus.Unsubscribe<Tapped>({hand, &Hand::OnTapped}), InvalidOperationException);
    bus.TryUnsubscribe<Tapped>({hand, &Hand::OnTapped});
}
