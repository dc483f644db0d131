#include "app/Play.h"
#include "client/foundation/assets/AssetPathProviders.h"
#include "client/start/CoreInstaller.h"
#include "client/foundation/scenes/SceneBase.h"
#include "client/platform/VantorSettings.h"
#include "client/platform/vantor/Dialogs.h"
#include "engine/audio/SoundEngine.h"
#include "engine/device/Folders.h"
#include "engine/render/Screen.h"
#include "sandbox/LocalGateway.h"
#include <cstdio>
#include <future>

namespace Korvane {

using namespace Engine;

/// Accepts the terms of service in advance and prints a message once the first scene is loaded.
static void PrepareHeadless(World& world, Subscription& firstSceneWatch) {
    Client::Vantor::TosDialog::Accept("en-US");
    firstSceneWatch = world.Ticked.Subscribe([&world, &firstSceneWatch] {
        if (!world.Find<Client::SceneBase>()) return;
        std::puts("The game has started. Ctrl+C ends it.");
        std::fflush(stdout);
        firstSceneWatch = {};
    });
}

static Sandbox::GatewayOptions LocalGatewayOptions(const std::filesystem::path& dataFolder) {
    Sandbox::GatewayOptions options{.stateFile = dataFolder / "gateway" / "player.json",
                                    .dataFolder = Folders::Installed("sandbox/data")};
    if (Client::VantorSettingsLoader().Load()->AssetSource == Client::AssetSource::Remote)
        options.assetFolder = Client::LocalAssetPathProvider::DefaultFolder();
    return options;
}

void Play(bool headless, const std::function<void()>& beforeFirstFrame) {
    std::optional<Sandbox::LocalGateway> gateway; // must outlive the world
    World world;
    Subscription firstSceneWatch;
    Client::RegisterClient();
    const auto folder = Folders::Data() / (headless ? "headless" : "");
    Folders::SetData(folder / "client");
    std::future<void> gatewayStart; // it reads its game data while the window opens
    if (Client::VantorSettingsLoader().Load()->ServerAddress.empty())
        gatewayStart =
            std::async(std::launch::async, [&, options = LocalGatewayOptions(folder)] { gateway.emplace(options); });
    auto& screen = Screen::Get();
    if (!headless) {
        screen.OpenWindow("Korvane", {1280, 720});
        SoundEngine::Get().OpenDevice();
    }
    if (gatewayStart.valid()) {
        gatewayStart.get();
        Client::ConnectTo(gateway->Address(), gateway->PlatformAddress(), gateway->Secret());
    }
    if (headless) PrepareHeadless(world, firstSceneWatch);
    Client::StartGame();
    if (beforeFirstFrame) beforeFirstFrame();
    screen.Run(world);
}

} // namespace Korvane
