#include "tests/app/monkey/StartingPoints.h"
#include "tests/client/Routes.h"
#include "tests/common/GameDataScope.h"

namespace Korvane::Client {
using namespace testing;

struct ScreenPictures : TestWithParam<StartingPoint> {};

/// Saves every screen and dialog at 16:9, 4:3 and 21:9, to look at them side by side.
TEST_P(ScreenPictures, DISABLED_AreTaken) {
    const auto& start = GetParam();
    TutorialApp app; // first, because its clock dates the gateway's player
    Sandbox::GatewayOptions options{.player = start.isInTutorial ? Sandbox::NewPlayer() : GetPlayerForRoutes()};
    start.setUpGateway(options);
    const TempFolder data;
    const GameDataScope gameData;
    const Sandbox::LocalGateway gateway(options);
    app.playsTutorial = start.isInTutorial;
    app.SetScreenSize({1280, 720});
    app.Start(data, gateway);
    start.walkThere(app);
    app.Wait(2);
    for (const int width : {1280, 960, 1680}) {
        app.SetScreenSize({width, 720});
        app.Wait(0.5);
        app.Picture(start.name + "-" + std::to_string(width));
    }
}
INSTANTIATE_TEST_SUITE_P(, ScreenPictures, ValuesIn(GetStartingPoints()), PrintToStringParamName());

} // namespace Korvane::Client
