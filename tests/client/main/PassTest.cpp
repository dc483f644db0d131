#include "tests/client/Navigator.h"
#include "tests/common/GameDataScope.h"

namespace Korvane::Client {
using namespace std::chrono_literals;

struct PassTest : GameplayTest {};

/// The gateway lists the passes of two months.
TEST_F(PassTest, OpensInAGameThatIsLeftOpenForTwoMonths) {
    Begin(GetPlayerForRoutes());
    clock.Advance(24h * 62);
    Wait(3);
    Navigator{*this}.Open({UiId::BattlePass, {"PassButton"}});
}
} // namespace Korvane::Client
