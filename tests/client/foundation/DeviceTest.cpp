#include "client/foundation/device/DeviceServices.h"
#include "client/foundation/time/Kalman.h"
#include "tests/engine/WorldTest.h"

using namespace Korvane::Client;
using Engine::WorldTest;

namespace {

TEST_F(WorldTest, FpsRecoversAfterALongSuspension) {
    MetricsProvider metrics;
    const auto ticking = world.Ticked.Subscribe([&] { metrics.Tick(); });
    Frames(40, 1 / 32.);
    EXPECT_EQ(metrics.GetCurrentFps(), 32);
    Frames(1, 8 * 3600);
    Frames(40, 1 / 32.);
    EXPECT_EQ(metrics.GetCurrentFps(), 32);
}

TEST(Kalman, WeighsEstimateAgainstMeasurement) {
    Kalman ignoresSensor{0, 5, 0, 1}, trustsSensor{1, 0, 0, 1}, balanced{0, 1, 1, 0};
    EXPECT_EQ(ignoresSensor.GetFilteredValue(9), 1);
    EXPECT_EQ(trustsSensor.GetFilteredValue(9), 9);
    EXPECT_EQ(balanced.GetFilteredValue(6), 3); // estimate and measurement have equal weight
    EXPECT_EQ(balanced.GetFilteredValue(6), 4); // now the estimate has twice the weight
}

} // namespace
