#include "bench/FrameMeter.h"
#include "tests/client/store/ShopTest.h"

namespace Korvane::Client {

/// From the first stall to the last, for the first time.
SCENARIO(ShopScrolls) {
    ShopTest game;
    OpenWindow();
    game.Begin(NewPlayer().Level(10));
    game.OpenShop("Pass");
    auto& stalls = ShopTest::In(UiId::ShopScreen, "Stalls");
    const FrameMeter meter(game);
    for (int frame = 0; frame < 60; ++frame) stalls.position.x -= 120, game.Frame();
    meter.ReportAverages(state);
    meter.ReportLongestFrame(state);
}

} // namespace Korvane::Client
