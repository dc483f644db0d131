#include "client/foundation/device/DeviceServices.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/log/PerformanceTracker.h"
#include "client/foundation/time/Kalman.h"
#include "common/tasks/Clock.h"
#include "engine/render/FramePacing.h"
#include "tests/engine/WorldTest.h"

using namespace Korvane::Client;
using Engine::WorldTest;

namespace {

TEST_F(WorldTest, FpsCountsFramesThatAreSeenAndRecoversAfterASuspension) {
    MetricsProvider metrics;
    const auto ticking = world.Ticked.Subscribe([&] { metrics.Tick(); });
    Frames(40, 1 / 32.);
    EXPECT_EQ(metrics.GetCurrentFps(), 32);
    Frames(1, 8 * 3600);
    Frames(40, 1 / 32.);
    EXPECT_EQ(metrics.GetCurrentFps(), 32);

    Engine::FramePacing::Get().skipsDrawing = true; // as while the game loads
    Frames(40, 1 / 32.);
    EXPECT_EQ(metrics.GetCurrentFps(), 0);
}

TEST_F(WorldTest, PerformanceTrackerTimesEachContextSeparately) {
    Common::ManualClock clock{Common::DateTime(2030, 1, 1)};
    const Common::ClockScope clockScope{clock};
    Log::Instance().SetLogLevel(LogLevel::Info);
    testing::internal::CaptureStderr();
    for (const auto* context : {"load", "parse", "load"}) {
        PerformanceTracker::Begin(context);
        clock.Advance(std::chrono::milliseconds(10));
    }
    for (const auto* context : {"parse", "load", "load"}) PerformanceTracker::End(context);
    Log::Instance().SetLogLevel(LogLevel::Error);
    EXPECT_EQ(testing::internal::GetCapturedStderr(),
              "<color=#cc6600>Begin -> load</color>\n"
              "<color=#cc6600>Begin -> parse</color>\n"
              "<color=#cc6600>End-> parse</color> <color=#00cc66>[20ms]</color>\n"
              "<color=#cc6600>End-> load</color> <color=#00cc66>[30ms]</color>\n");
}

TEST(Kalman, WeighsEstimateAgainstMeasurement) {
    Kalman ignoresSensor(0, 5, 0, 1), trustsSensor(1, 0, 0, 1), balanced(0, 1, 1, 0);
    EXPECT_EQ(ignoresSensor.GetFilteredValue(9), 1);
    EXPECT_EQ(trustsSensor.GetFilteredValue(9), 9);
    EXPECT_EQ(balanced.GetFilteredValue(6), 3); // estimate and measurement have equal weight
    EXPECT_EQ(balanced.GetFilteredValue(6), 4); // now the estimate has twice the weight
    balanced.SetParameters(1, 0);
    EXPECT_EQ(balanced.GetFilteredValue(9), 9);
    EXPECT_EQ(balanced.GetEstimatedError(), 0);
}

} // namespace
