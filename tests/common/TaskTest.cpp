#include "common/errors/Errors.h"
#include "common/errors/Log.h"
#include "common/tasks/Clock.h"
#include "common/tasks/Waits.h"
#include <gtest/gtest.h>

using namespace Common;
using namespace std::chrono_literals;

static Task<int> Twice(Task<int> task) { co_return 2 * co_await task; }

TEST(Task, X) {
    ManualClock clock(DateTime(2026, 1, 1));
    MainQueue queue;
    auto a = RunOnWorker([] { return 21; });
    auto b = Twice(a);
    auto c = [](Task<int> x, const Clock* clock) static -> Task<> {
        co_await Delay(10s, *clock);
        co_await x;
    }(b, &clock);
    queue.WaitForWorkers();
    queue.RunAll();
    EXPECT_EQ(b.Result(), 42);
    clock.Advance(10s);
    queue.RunAll();
    EXPECT_TRUE(c.done());
}
