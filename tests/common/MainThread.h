#pragma once
#include "common/errors/Log.h"
#include "common/tasks/Clock.h"
#include "common/tasks/Task.h"
#include <gmock/gmock.h>

/// Fixture with a main queue and a manual clock. A logged error fails the test.
class MainThread : public testing::Test {
protected:
    /// Waits for the workers, advances the clock and runs one frame.
    void RunFrame(Common::TimeSpan time = {}) {
        queue.WaitForWorkers();
        clock.Advance(time);
        queue.RunAll();
    }

    /// Runs frames until the task is done.
    template <class T> T Await(const Common::Task<T>& task) {
        for (int frames = 0; !task.done() && frames < 100'000; ++frames) RunFrame(std::chrono::milliseconds(33));
        return task.Result();
    }

    Common::ManualClock clock{Common::DateTime(2026, 3, 1)};
    Common::ClockScope clockScope{clock};
    struct Log : Common::ErrorLogCapture {
        ~Log() { EXPECT_THAT(Take(), testing::IsEmpty()); }
    } log;
    Common::MainQueue queue;
};
