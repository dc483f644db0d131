#pragma once
#include "app/Play.h"
#include "client/foundation/start/CoreInstaller.h"
#include "engine/device/Folders.h"
#include "sandbox/LocalGateway.h"
#include "tests/Player.h"
#include "tests/common/TempFolder.h"

namespace Korvane {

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
    /// As a new player, who accepts the terms.
    void EnterHall() {
        WaitFor("Accept");
        Wait(0.5);
        Tap("Accept");
        WaitFor("Hall");
        Wait(0.7); // the loading screen leaves
    }
};

/// An installation of the app, which can be started again and again.
struct Installation : testing::Test {
    TempFolder data;
    Sandbox::LocalGateway gateway;
};

} // namespace Korvane
