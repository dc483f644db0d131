#include "common/errors/Errors.h"
#include "common/errors/Finally.h"
#include "common/tasks/Waits.h"
#include "tests/common/MainThread.h"
#include <latch>
#include <set>
#include <thread>

using namespace Common;
using namespace std::chrono_literals;
using testing::ElementsAre;

namespace {

using Steps = std::vector<std::string>;

/// Records a task's result or its exception message.
template <class T> Task<> RecordOutcome(Task<T> task, Steps& steps) {
    try {
        if constexpr (std::is_void_v<T>) {
            co_await task;
            steps.push_back("done");
        } else {
            steps.push_back(std::to_string(co_await task));
        }
    } catch (const std::exception& error) {
        steps.push_back(error.what());
    }
}

} // namespace

class Tasks : public MainThread {
protected:
    /// Runs the task to its end and returns what `RecordOutcome` records.
    template <class T> std::string OutcomeOf(const Task<T>& task) {
        Steps steps;
        Await(RecordOutcome(task, steps));
        return steps.front();
    }
};

TEST_F(Tasks, ResumeWaitersThroughTheMainQueue) {
    Steps steps;
    const Completion<int> completion;
    RecordOutcome(completion.task(), steps);
    RecordOutcome(completion.task(), steps);
    completion.Set(7);
    completion.Set(8);
    EXPECT_THAT(steps, ElementsAre());
    queue.RunAll();
    RecordOutcome(completion.task(), steps);
    EXPECT_THAT(steps, ElementsAre("7", "7", "7"));
}

TEST_F(Tasks, ShareOneExceptionAmongWaiters) {
    const auto failing = RunOnWorker([]() -> int { throw FormatException("wrong"); });
    const auto relay = [](Task<int> task) static -> Task<std::string> { co_return std::to_string(co_await task); };
    const auto addressOfFailure = [](auto task) static -> Task<const void*> {
        try {
            co_await task;
        } catch (const FormatException& error) {
            co_return &error;
        }
        co_return nullptr;
    };
    const auto* first = Await(addressOfFailure(failing));
    EXPECT_NE(first, nullptr);
    EXPECT_EQ(first, Await(addressOfFailure(relay(failing))));
}

TEST_F(Tasks, LogUnobservedFailures) {
    const auto fail = [](Task<> when, std::string text) static -> Task<> {
        co_await when;
        throw FormatException(text);
    };
    const Completion<> soon;
    fail(soon.task(), "forgotten");
    {
        CoroutineOwner screen;
        [](CoroutineOwner&, Task<> task) static -> Task<> { co_await task; }(screen, fail(soon.task(), "left"));
    }
    {
        const Completion<int> cancelled;
    }
    soon.Set();
    queue.RunAll();
    EXPECT_THAT(log.Take(), ElementsAre(testing::HasSubstr("forgotten"), testing::HasSubstr("left")));
}

namespace {

struct Screen : CoroutineOwner {
    explicit Screen(Steps& steps) : steps(steps) {}
    ~Screen() override { EndCoroutines(); }

    Task<> Show(Task<> closed) {
        const Finally note([this] { steps.push_back("closes " + name); });
        co_await closed;
        steps.push_back("never");
    }
    Task<int> Answer(Task<> closed) {
        co_await closed;
        co_return 1;
    }
    /// Ends its own coroutine while it is running.
    Task<> EndSelf() {
        const Finally note([this] { steps.push_back("left"); });
        EndCoroutines();
        steps.push_back("goes on to its next wait");
        co_await NextFrame();
        steps.push_back("never");
    }

    Steps& steps;
    std::string name = "the shop";
};

struct Presenter : std::enable_shared_from_this<Presenter> {
    explicit Presenter(Steps& steps) : steps(steps) {}
    ~Presenter() { steps.push_back("presenter gone"); }
    Task<> Run() {
        co_await NextFrame();
        steps.push_back("presenter ran");
    }
    Steps& steps;
};

} // namespace

TEST_F(Tasks, EndWithTheirOwner) {
    Steps steps;
    const Completion<> closed;
    auto screen = std::make_unique<Screen>(steps);
    RecordOutcome(screen->Show(closed.task()), steps);
    RecordOutcome(screen->Answer(closed.task()), steps);
    screen.reset();
    closed.Set();
    queue.RunAll();
    EXPECT_THAT(steps, ElementsAre("closes the shop", "cancelled", "done"));
}

TEST_F(Tasks, DeferTheirEndWhileRunning) {
    Steps steps;
    Screen(steps).EndSelf();
    EXPECT_THAT(steps, ElementsAre("goes on to its next wait", "left"));
}

TEST_F(Tasks, KeepAPlainObjectAlive) {
    Steps steps;
    std::make_shared<Presenter>(steps)->Run();
    queue.RunAll();
    EXPECT_THAT(steps, ElementsAre("presenter ran", "presenter gone"));
}

TEST(MainQueue, DestructorEndsSuspendedCoroutines) {
    Steps steps;
    const Completion<> never;
    Screen screen(steps);
    {
        MainQueue queue;
        RecordOutcome(screen.Show(never.task()), steps);
        [](Steps* steps, Task<> never) static -> Task<> {
            const Finally note([&] { steps->push_back("closed"); });
            co_await never;
        }(&steps, never.task());
        EXPECT_THAT(steps, ElementsAre());
    }
    EXPECT_THAT(steps, ElementsAre("closed"));
    screen.EndCoroutines(); // the screen's coroutines outlive the queue
    EXPECT_THAT(steps, ElementsAre("closed", "closes the shop"));
}

TEST_F(Tasks, DelayEndsOnTimeUnlessCancelled) {
    Steps steps;
    const CancelSource source;
    const auto wait = RealTimeDelay(10s);
    const auto told = source.token().OnCancel([&] { steps.push_back("told"); });
    RecordOutcome(RealTimeDelay(10s, source.token()), steps);
    RunFrame(9'999ms);
    EXPECT_FALSE(wait.done());
    source.Cancel();
    RunFrame(1ms);
    EXPECT_TRUE(wait.done());
    EXPECT_THAT(steps, ElementsAre("told", "cancelled"));
}

static Task<int> FailNextFrame(std::string text) {
    co_await NextFrame();
    throw FormatException(text);
}

TEST_F(Tasks, WhenAllCombinesOutcomes) {
    const auto one = RunOnWorker([] { return 1; });
    const auto forgotten = Completion<>().task();

    EXPECT_EQ(OutcomeOf(WhenAll({one, RealTimeDelay(1s)})), "done");
    EXPECT_EQ(OutcomeOf(WhenAll({one, forgotten})), "cancelled");
    EXPECT_EQ(OutcomeOf(WhenAll({forgotten, FailNextFrame("wrong"), one})), "wrong");
    EXPECT_EQ(OutcomeOf(WhenAll({FailNextFrame("one"), FailNextFrame("two")})), "One or more errors occurred.");
}

TEST_F(Tasks, WhenAnyReturnsTheFirstToComplete) {
    const Completion<int> never;
    EXPECT_EQ(OutcomeOf(WhenAny({never.task(), RealTimeDelay(2s), RealTimeDelay(1s)})), "2");
    EXPECT_EQ(OutcomeOf(WhenAny({RealTimeDelay(1s), FailNextFrame("not looked at")})), "1");
    EXPECT_THAT(log.Take(), ElementsAre(testing::HasSubstr("not looked at")));
}

TEST_F(Tasks, WorkerPoolGrowsToPeakDemandOnly) {
    constexpr int count = 40;
    std::set<std::thread::id> threads;
    for (int round = 0; round < 3; ++round) {
        std::latch all(count); // blocks until all jobs are running
        std::vector<Task<std::thread::id>> tasks;
        for (int i = 0; i < count; ++i)
            tasks.push_back(RunOnWorker([&all] {
                all.arrive_and_wait();
                return std::this_thread::get_id();
            }));
        Await(WhenAll(tasks));
        for (const auto& task : tasks) threads.insert(task.Result());
    }
    EXPECT_EQ(threads.size(), count);
}

TEST_F(Tasks, WorkerCapturesAreDestroyedOnTheMainThread) {
    const auto here = std::this_thread::get_id();
    std::thread::id destroyedOn;
    std::shared_ptr<void> held(nullptr, [&](void*) { destroyedOn = std::this_thread::get_id(); });
    Await(RunOnWorker([held = std::move(held)] {}));
    EXPECT_EQ(destroyedOn, here);
}

TEST_F(Tasks, CannotStartOnAWorker) {
    EXPECT_THROW(Await(RunOnWorker([] { RealTimeDelay(1s); })), InvalidOperationException);
}
