#include "tests/client/HandPlayer.h"
#include "tests/client/combat/BattlefieldTest.h"

namespace Korvane::Client {

struct HandTest : BattlefieldTest {
    HandPlayer hand{*this};
};

TEST_F(HandTest, BattleIsWonByTaps) {
    BeginIn({{"bb/bbb"}});
    Enter("arena0");
    hand.PlayToTheEnd();
    ASSERT_TRUE(hand.IsOpen(UiId::VictoryScreen));
    hand.LeaveEndScreens();
    WaitFor("MainScreen");
}

} // namespace Korvane::Client
