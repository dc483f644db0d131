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

/// Writes down how a task ended: its result, or what it failed with.
template <class T> Task<> Note(Task<T> task, Steps& steps) {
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

class Tasks : public MainThread {};

TEST_F(Tasks, WakeEverybodyButNeverInsideTheCallThatEndsThem) {
    Steps steps;
    const Completion<int> completion;
    Note(completion.task(), steps);
    Note(completion.task(), steps);
    completion.Set(7);
    completion.Set(8);
    EXPECT_THAT(steps, ElementsAre());
    queue.RunAll();
    Note(completion.task(), steps);
    EXPECT_THAT(steps, ElementsAre("7", "7", "7"));
}

TEST_F(Tasks, CarryOneFailureToEverybody) {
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

TEST_F(Tasks, LogWhatNobodyGot) {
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
    /// Ends itself in the middle of a step.
    Task<> Leave() {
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
    Note(screen->Show(closed.task()), steps);
    Note(screen->Answer(closed.task()), steps);
    screen.reset();
    closed.Set();
    queue.RunAll();
    EXPECT_THAT(steps, ElementsAre("closes the shop", "cancelled", "done"));
}

TEST_F(Tasks, EndAtTheirNextWaitWhenTheyRun) {
    Steps steps;
    Screen(steps).Leave();
    EXPECT_THAT(steps, ElementsAre("goes on to its next wait", "left"));
}

TEST_F(Tasks, KeepAPlainObjectAlive) {
    Steps steps;
    std::make_shared<Presenter>(steps)->Run();
    queue.RunAll();
    EXPECT_THAT(steps, ElementsAre("presenter ran", "presenter gone"));
}

TEST(MainQueue, EndsWhatStillWaits) {
    Steps steps;
    const Completion<> never;
    Screen screen(steps);
    {
        MainQueue queue;
        Note(screen.Show(never.task()), steps);
        [](Steps* steps, Task<> never) static -> Task<> {
            const Finally note([&] { steps->push_back("closed"); });
            co_await never;
        }(&steps, never.task());
        EXPECT_THAT(steps, ElementsAre());
    }
    EXPECT_THAT(steps, ElementsAre("closed"));
    screen.EndCoroutines(); // the screen's own may come later
    EXPECT_THAT(steps, ElementsAre("closed", "closes the shop"));
}

TEST_F(Tasks, WaitByAClockThatIsMovedByHand) {
    Steps steps;
    const CancelSource source;
    const auto wait = Delay(10s);
    const auto told = source.token().OnCancel([&] { steps.push_back("told"); });
    Note(Delay(10s, source.token()), steps);
    Pass(9'999ms);
    EXPECT_FALSE(wait.done());
    source.Cancel();
    Pass(1ms);
    EXPECT_TRUE(wait.done());
    EXPECT_THAT(steps, ElementsAre("told", "cancelled"));
}

TEST_F(Tasks, EndTogether) {
    const auto outcome = [this](const auto& task) {
        Steps steps;
        Await(Note(task, steps));
        return steps.front();
    };
    const auto fail = [](std::string text) static -> Task<int> {
        co_await NextFrame();
        throw FormatException(text);
    };
    const auto one = RunOnWorker([] { return 1; });
    const auto forgotten = Completion<>().task();
    const Completion<int> never;

    EXPECT_EQ(outcome(WhenAll({one, Delay(1s)})), "done");
    EXPECT_EQ(outcome(WhenAll({one, forgotten})), "cancelled");
    EXPECT_EQ(outcome(WhenAll({forgotten, fail("wrong"), one})), "wrong");
    EXPECT_EQ(outcome(WhenAll({fail("one"), fail("two")})), "One or more errors occurred.");
    EXPECT_EQ(outcome(WhenAny({never.task(), Delay(2s), Delay(1s)})), "2");
    EXPECT_EQ(outcome(WhenAny({Delay(1s), fail("not looked at")})), "1");
    EXPECT_THAT(log.Take(), ElementsAre(testing::HasSubstr("not looked at")));
}

TEST_F(Tasks, HaveAWorkerForEachAndUseItAgain) {
    constexpr int count = 40;
    std::set<std::thread::id> threads;
    for (int round = 0; round < 3; ++round) {
        std::latch all(count); // none goes on before the last one runs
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

TEST_F(Tasks, LeaveNothingToAWorker) {
    const auto here = std::this_thread::get_id();
    std::thread::id diedOn;
    std::shared_ptr<void> held(nullptr, [&](void*) { diedOn = std::this_thread::get_id(); });
    Await(RunOnWorker([held = std::move(held)] {}));
    EXPECT_EQ(diedOn, here);
    EXPECT_THROW(Await(RunOnWorker([] { Delay(1s); })), InvalidOperationException);
}
