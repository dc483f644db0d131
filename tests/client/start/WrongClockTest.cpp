#include "client/foundation/time/IDateTimeService.h"
#include "client/services/nodes/MapNodeService.h"
#include "combat_engine/recording/CombatResult.h"
#include "tests/client/Game.h"
#include "tests/client/LateGateway.h"

namespace Korvane::Client {
using namespace std::chrono_literals;

struct WrongClock : GameplayTest, testing::WithParamInterface<TimeSpan> {};

/// By a clock that is ahead, there would be enough Breakfast too early, and the gateway's refusal ends the session.
TEST_P(WrongClock, OffersNothingThatTheGatewayStillRefuses) {
    gateway.emplace(Sandbox::GatewayOptions{
        .seed = 1, .player = Sandbox::NewPlayer().Finished("meadow_01").Has("energy_campaign", 5)});
    {
        const DateShift wrong(GetParam());
        Start(data, *gateway); // the game takes the device's date
    }
    EnterHub();
    WaitUntil("the sixth Breakfast appears", [] { return Has("energy_campaign") == 6; }, 400);
    Await(GetService<MapNodeService>().QuickLootAsync("meadow_01", 1));
    EXPECT_EQ(Has("energy_campaign"), 0);
    const auto ahead = GetService<IDateTimeService>().CurrentUtcTime() - DateTimeProvider::UtcNow();
    EXPECT_LE(ahead, 0s);
    EXPECT_GT(ahead, -2s);
}

INSTANTIATE_TEST_SUITE_P(, WrongClock, testing::Values(30s, 30min, 24h * 31, -30min, -24h * 31));

} // namespace Korvane::Client
