#include "client/foundation/device/DeviceServices.h"
#include "client/foundation/time/Kalman.h"
#include "tests/engine/WorldTest.h"

using namespace Korvane::Client;
using Engine::WorldTest;

namespace {

TEST_F(WorldTest, FramesAreCountedAgainAfterALongSleep) {
    MetricsProvider metrics;
    const auto ticking = world.Ticked.Subscribe([&] { metrics.Tick(); });
    Frames(40, 1 / 32.);
    EXPECT_EQ(metrics.GetCurrentFps(), 32);
    Frames(1, 8 * 3600);
    Frames(40, 1 / 32.);
    EXPECT_EQ(metrics.GetCurrentFps(), 32);
}

TEST(Kalman, GoesBetweenItsValueAndTheMeasured) {
    Kalman stubborn{0, 5, 0, 1}, obedient{1, 0, 0, 1}, wise{0, 1, 1, 0};
    EXPECT_EQ(stubborn.GetFilteredValue(9), 1);
    EXPECT_EQ(obedient.GetFilteredValue(9), 9);
    EXPECT_EQ(wise.GetFilteredValue(6), 3); // what it knows weighs as much as what it sees
    EXPECT_EQ(wise.GetFilteredValue(6), 4); // and then twice as much
}

} // namespace
