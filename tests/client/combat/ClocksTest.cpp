#include "client/combat/CombatService.h"
#include "client/combat/clocks/CombatSpeedController.h"
#include "client/combat/clocks/CombatTaskDelayer.h"
#include "client/services/time/ITimekeeperAdapter.h"
#include "tests/engine/WorldTest.h"

namespace Korvane::Client {
using namespace Engine;

using CombatClocksTest = WorldTest;

TEST_F(CombatClocksTest, CombatClockFollowsTheChosenSpeed) {
    auto& timekeeper = SceneObject::Make("Clocks").Add<Timekeeper>(
        [](auto& added) { added.clocks["Combat"] = added.clocks["Default"] = 1; });
    TimekeeperAdapter clocks(timekeeper);
    CombatSpeedModel speed{CombatSpeed::DOUBLE};
    CombatTaskDelayer delayer(clocks.GetCombatClock());
    const auto framesFor = [&](float seconds) {
        int frames = 0;
        for (const auto wait = delayer.WaitForAsync(seconds); !wait.done(); ++frames) world.Frame(0.01);
        return frames;
    };
    {
        const CombatSpeedController controller(speed, clocks);
        EXPECT_EQ(framesFor(0), 0);
        EXPECT_NEAR(framesFor(1.4f), 100, 2);
        speed.Speed.Set(CombatSpeed::FOUR_TIMES);
        EXPECT_NEAR(framesFor(1.8f), 100, 2);
        speed.Speed.Set(CombatSpeed::NONE);
        EXPECT_NEAR(framesFor(1), 100, 2);
    }
    speed.Speed.Set(CombatSpeed::DOUBLE); // nobody listens any more
    EXPECT_EQ(clocks.GetCombatClock().localTimeScale, 1);
    EXPECT_THROW(clocks.GetClock(""), ArgumentException);
    EXPECT_THROW(clocks.GetClock("Lunch"), KeyNotFoundException);
}

TEST_F(CombatClocksTest, WaitHasItsOwnTokenOrTheDelayers) {
    const GlobalClock paused(0);
    const CancelSource battle, other;
    CombatTaskDelayer delayer(paused, battle.token());
    const auto wait = delayer.WaitForAsync(1), otherWait = delayer.WaitForAsync(1, other.token());
    battle.Cancel();
    for (int i = 0; i < 3; ++i) world.Frame(0.1);
    EXPECT_THROW(wait.Result(), Cancelled);
    EXPECT_FALSE(otherWait.done());
    EXPECT_TRUE(delayer.WaitForAsync(1).done());
}

} // namespace Korvane::Client
