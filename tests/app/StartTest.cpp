#include "app/Play.h"
#include "client/foundation/start/CoreInstaller.h"
#include "engine/device/Folders.h"
#include "sandbox/LocalGateway.h"
#include "tests/Player.h"
#include "tests/engine/TempFolder.h"

namespace Korvane {

using namespace testing;

/// One run of the app, from its start to the moment in which it is closed.
struct App : Engine::Player {
    App(const TempFolder& data, const Sandbox::LocalGateway& gateway) {
        Engine::Folders::SetData(data.path);
        Client::RegisterClient();
        ConnectTo(gateway);
        Client::StartGame();
    }
    void TestBody() override {}

    void WaitFor(std::string_view what, double seconds = 60) {
        for (const double end = world.realTime + seconds; !Sees(what) && world.realTime < end;) Frame();
        See(what);
    }
};

/// The app on one machine, which can be started again and again.
struct StartTest : Test {
    TempFolder data;
    Sandbox::LocalGateway gateway;
};

TEST_F(StartTest, BringsANewPlayerToTheHallAndKnowsThemTheNextTime) {
    {
        App app(data, gateway);
        app.WaitFor("Authenticating...");
        app.Wait(0.9);
        app.Picture("start-loading");
        app.WaitFor("Accept");
        app.Wait(0.6);
        app.Picture("start-terms");
        app.Tap("Decline");
        app.Wait(1);
        app.Tap("Accept"); // asked again at once
        app.WaitFor("Hall");
        app.Wait(1);
        EXPECT_FALSE(app.Sees("PlayerId"));
        app.Picture("start-hall");
    }
    App app(data, gateway);
    while (!app.Sees("Hall")) {
        app.Frame();
        ASSERT_FALSE(app.Sees("Accept"));
        ASSERT_LT(app.world.realTime, 30);
    }
}

} // namespace Korvane
