#pragma once
#include "common/errors/Log.h"
#include "common/tasks/Clock.h"
#include "common/tasks/Task.h"
#include <gmock/gmock.h>

/// A main thread with a clock that is moved by hand. A failure in the log fails the test.
class MainThread : public testing::Test {
protected:
    /// One frame, after so much time. Time stands while a worker is busy.
    void Pass(Common::TimeSpan time = {}) {
        queue.WaitForWorkers();
        clock.Advance(time);
        queue.RunAll();
    }

    /// Lets frames pass until the task is done.
    template <class T> T Await(const Common::Task<T>& task) {
        for (int frames = 0; !task.done() && frames < 100'000; ++frames) Pass(std::chrono::milliseconds(33));
        return task.Result();
    }

    Common::ManualClock clock{Common::DateTime(2026, 3, 1)};
    Common::ClockScope clockScope{clock};
    struct Log : Common::FailureLog {
        ~Log() { EXPECT_THAT(Take(), testing::IsEmpty()); }
    } log;
    Common::MainQueue queue;
};
