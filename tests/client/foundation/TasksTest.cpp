/*
 * Checks routines, delays, waits and timeouts by moving a simulated player through time. Tests
 * start work, let frames pass with Wait, Frame or Await, and compare what was noted in the event
 * log or which tasks have ended. Game time, real time and the clock can move apart here, and
 * several cases depend on which of them a wait follows.
 */
#include "client/foundation/messages/Messages.h"
#include "client/foundation/messages/TinyMessengerService.h"
#include "client/foundation/state/ChangingValue.h"
#include "client/foundation/tasks/ActionWaiter.h"
#include "client/foundation/tasks/CoroutineHelper.h"
#include "client/foundation/tasks/Delay.h"
#include "client/foundation/tasks/ExponentialBackoffCalculator.h"
#include "client/foundation/tasks/ITaskDelayer.h"
#include "client/foundation/tasks/TaskHelper.h"
#include "tests/Player.h"

using namespace Korvane::Client;
using namespace std::chrono_literals;
using testing::ElementsAre, testing::IsEmpty;

namespace {

struct TasksTest : Player {
    void Note(const std::string& text) { eventLog.push_back(text); }
    Callback Logging(const std::string& text) {
        return {Callback::NoOwner(), [this, text] { Note(text); }};
    }
    // Counts until it is stopped from outside. It keeps only a pointer, so the value has to
    // outlive the routine.
    static Routine Count(ChangingValue<int>* value, double pause) {
        for (;;) {
            co_await Seconds{pause};
            value->Set(*value + 1);
        }
    }
};

TEST_F(TasksTest, RoutinesAndDelaysRunInGameTime) {
    // With a step each half second, 1.2 seconds give the changes to 1 and 2. The third comes at
    // 1.5 and publishes the message, whose handler stops the counting and starts a delay of one
    // second. That is due at 2.5, but the second wait ends at 2.2, so "silence" is still missing
    // there.
    TinyMessengerService bus;
    ChangingValue<int> counter = 0;
    const auto onChanged = counter.Changed.Subscribe([&](int before, int now) {
        Note(std::to_string(before) + " to " + std::to_string(now));
        if (now == 3) bus.Publish(LoadingEventMessage("boom"));
    });
    const auto counting = CoroutineHelper::StartCoroutine(Count(&counter, 0.5), ECoroutineGroup::GAME);
    const auto onMessage = bus.Subscribe<LoadingEventMessage>([&](auto& message) {
        Note(message.LoadingText);
        // Stops the routine whose third step led to this message. Without it "3 to 4" would appear
        // at 2.0, within the same wait.
        counting.Stop();
        Delay::Seconds(1, Logging("silence"));
    });
    Wait(1.2);
    EXPECT_THAT(Take(), ElementsAre("0 to 1", "1 to 2"));
    Wait(1);
    EXPECT_THAT(Take(), ElementsAre("2 to 3", "boom"));
    world.timeScale = 0; // delays use game time
    Wait(2);
    EXPECT_THAT(Take(), IsEmpty());
    world.timeScale = 1;
    Wait(1);
    EXPECT_THAT(Take(), ElementsAre("silence"));
}

TEST_F(TasksTest, StoppingAGroupLeavesOthersRunning) {
    ChangingValue<int> game, server;
    // Count has no end, so its end callback must not show up in the log taken below.
    CoroutineHelper::StartCoroutine(Count(&game, 0), ECoroutineGroup::GAME, Logging("never"));
    CoroutineHelper::StartCoroutine(Count(&server, 0), ECoroutineGroup::SERVER);
    const auto waiting = CoroutineHelper::StartCoroutineAsTask(Delay::Run(0.1), ECoroutineGroup::GAME);
    // The name is registered with a function that makes the routine, so each start by name gets a
    // fresh delay.
    CoroutineHelper::GetHost(ECoroutineGroup::GAME).Register("blink", [&] {
        return Delay::Run(0.1, Logging("blink"));
    });
    CoroutineHelper::StartCoroutine("blink", ECoroutineGroup::GAME);
    Wait(0.2);
    EXPECT_TRUE(waiting.done());
    EXPECT_THAT(Take(), ElementsAre("blink"));

    // Stopping by name comes first, then the whole group. Both must leave the server group alone.
    CoroutineHelper::StartCoroutine("blink", ECoroutineGroup::GAME);
    CoroutineHelper::StopCoroutine("blink", ECoroutineGroup::GAME);
    CoroutineHelper::StopAll(ECoroutineGroup::GAME);
    // These are copies of the numbers. After another wait the game counter must be unchanged and
    // the server counter larger.
    const int last = game, before = server;
    Wait(0.2);
    EXPECT_EQ(game, last);
    EXPECT_GT(server, before);
    EXPECT_THROW(CoroutineHelper::StartCoroutine("wink", ECoroutineGroup::GAME), KeyNotFoundException);
}

TEST_F(TasksTest, WaitUntilEndsOnConditionTimeoutOrCancel) {
    bool open = false;
    const CancelSource cancel;
    const auto isOpen = [&] { return open; };
    // The first task checks its condition each frame, the second with a pause of one second. This
    // difference is what the last lines of the test rely on.
    const auto everyFrame = TaskHelper::WaitUntil(isOpen), everySecond = TaskHelper::WaitUntil(isOpen, {}, 1s);
    const auto timingOut = TaskHelper::WaitUntil(isOpen, {}, 1s, 100ms),
               cancelled = TaskHelper::WaitUntil(isOpen, cancel.token());
    // Keeps waiting while closed and throws once open is set, to show that an exception from the
    // condition ends up in the task.
    const auto broken = TaskHelper::WaitWhile([&] { return open ? throw Exception("broken") : true; });
    cancel.Cancel();
    EXPECT_THROW(Await(cancelled), Cancelled);
    EXPECT_THROW(Await(timingOut), TimeoutException);
    EXPECT_LT(world.realTime, 0.5); // the pause doesn't hold the timeout up
    EXPECT_FALSE(everyFrame.done());
    open = true;
    // Awaiting this lets frames pass, in which the task that checks each frame also sees the open
    // flag. Less than a second has gone by, so the slower one has not looked again.
    EXPECT_THROW(Await(broken), Exception);
    EXPECT_TRUE(everyFrame.done());
    EXPECT_FALSE(everySecond.done());
    Await(everySecond);
}

TEST_F(TasksTest, WithTimeoutForwardsResultOrFailure) {
    const Completion<int> result;
    const Completion<> failing;
    // Both tasks watch the same result. The timeout of the early one must not cancel it for the
    // late one, which still gets the 7.
    const auto early = WithTimeout(result.task(), 100ms), late = WithTimeout(result.task(), 1s);
    const auto failed = WithTimeout(failing.task(), 1s);
    EXPECT_THROW(Await(early), TimeoutException);
    result.Set(7);
    EXPECT_EQ(Await(late), 7);
    failing.Fail(std::make_exception_ptr(Exception("broken")));
    EXPECT_THROW(Await(failed), Exception);
}

TEST_F(TasksTest, AsEnumeratorLogsAFailureAndContinues) {
    const Completion<> failing;
    failing.Fail(std::make_exception_ptr(Exception("broken")));
    // The failure goes to the error log and the routine then ends normally, so its end callback
    // still runs.
    CoroutineHelper::StartCoroutine(AsEnumerator(failing.task()), ECoroutineGroup::DEFAULT, Logging("went on"));
    Frame();
    EXPECT_THAT(failures.Take(), ElementsAre("broken"));
    EXPECT_THAT(Take(), ElementsAre("went on"));
}

TEST_F(TasksTest, ActionWaiterReturnsTheFirstAction) {
    const ActionWaiter<bool> waiter;
    const auto buy = waiter.CreateWaitableAction(true), close = waiter.CreateWaitableAction(false);
    // Both actions are invoked before anyone waits. The first one decides, so the later false is
    // dropped.
    buy();
    close();
    EXPECT_TRUE(Await(waiter.WaitForActionInvocationAsync()));
}

TEST_F(TasksTest, BackoffDoublesWithEachRetry) {
    // The fixed seed makes the random delays repeat from run to run.
    const ExponentialBackoffCalculator calculator(MT64RandomFactory::Instance.Create(1));
    // The bound is two to the power of the retry in seconds: 1, 2 and 8 for retries 0, 1 and 3.
    // Retry 40 gets 2'097'152, which is two to the power of 21, so the growth is capped.
    for (const auto& [retry, bound] : {std::pair(0, 1s), {1, 2s}, {3, 8s}, {40, 2'097'152s}}) {
        TimeSpan longest{0};
        // A single random delay may be tiny. The longest of 200 shows the range: below the bound,
        // yet above half of it.
        for (int i = 0; i < 200; ++i) longest = std::max(longest, calculator.CalculateExponentialBackoffDelay(retry));
        EXPECT_LT(longest, bound);
        EXPECT_GT(longest, bound / 2);
    }
}

TEST_F(TasksTest, DelaysAreWholeMilliseconds) {
    TaskDelayer delayer;
    // A sixtieth of a second is about 16.67 ms and is rounded up: the wait is still open after 16
    // ms and over after 17. The frames have length zero, so only the clock moves.
    const auto wait = delayer.WaitForAsync(1 / 60.f);
    world.Frame(0);
    clock.Advance(16ms);
    world.Frame(0);
    EXPECT_FALSE(wait.done());
    clock.Advance(1ms);
    world.Frame(0);
    EXPECT_TRUE(wait.done());
}

} // namespace
