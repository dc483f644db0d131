#include "app/Play.h"
#include "client/foundation/start/CoreInstaller.h"
#include "client/foundation/scenes/SceneNames.h"
#include "client/platform/VantorSettings.h"
#include "client/platform/vantor/Dialogs.h"
#include "engine/audio/SoundEngine.h"
#include "engine/device/Folders.h"
#include "engine/render/Screen.h"
#include "sandbox/LocalGateway.h"
#include <cstdio>

namespace Korvane {

using namespace Engine;

/// Nobody looks on, so it says when it has come to the first scene, and asks no questions.
static void PrepareWithoutDisplay(World& world, Subscription& arrival) {
    Client::Vantor::TosDialog::Accept("en-US");
    arrival = world.Ticked.Subscribe([&world, &arrival] {
        if (!world.FindScene(Client::SceneNames::Main)) return;
        std::puts("The game has started. Ctrl+C ends it.");
        std::fflush(stdout);
        arrival = {};
    });
}

void Play(bool headless) {
    std::optional<Sandbox::LocalGateway> gateway; // it answers as long as the world asks
    World world;
    Subscription arrival;
    Client::RegisterClient();
    const auto folder = Folders::Data() / (headless ? "headless" : "");
    Folders::SetData(folder / "client");
    if (Client::VantorSettingsLoader().Load()->ServerAddress.empty()) {
        gateway.emplace(Sandbox::GatewayOptions{.stateFile = folder / "gateway" / "player.json"});
        Client::ConnectTo(gateway->Address(), gateway->PlatformAddress());
    }
    auto& screen = Screen::Get();
    if (headless) {
        PrepareWithoutDisplay(world, arrival);
    } else {
        screen.OpenWindow("Korvane", {1280, 720});
        SoundEngine::Get().OpenDevice();
    }
    Client::StartGame();
    screen.Run(world);
}

} // namespace Korvane
