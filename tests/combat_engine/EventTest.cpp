#include "combat_engine/manager/CombatEvent.h"
#include <gtest/gtest.h>
#include <thread>

using namespace Korvane::Combat;

TEST(CombatEvent, SubscribingIsSafeWhileAnotherThreadRaises) {
    CombatEvent<int> event;
    int always = 0;
    const auto kept = event.Subscribe([&](int) { ++always; });
    std::jthread raiser([&] {
        for (int i = 0; i < 2000; ++i) event(i);
    });
    for (int i = 0; i < 200; ++i) {
        const auto owner = std::make_unique<int>();
        const auto subscription = event.Subscribe([&](int value) { *owner = value; });
        std::this_thread::yield();
    } // the subscription ends before what its handler writes to is gone
    raiser.join();
    EXPECT_EQ(always, 2000);
}

TEST(CombatEvent, HandlerCanUnsubscribeItself) {
    CombatEvent<int> event;
    std::vector<int> seen;
    Subscription once;
    once = event.Subscribe([&](int value) {
        seen.push_back(value);
        once.End();
    });
    event(1);
    event(2);
    EXPECT_EQ(seen, std::vector{1});
}
