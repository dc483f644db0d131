#include "app/Play.h"
#include "app/ClientFolder.h"
#include "app/LocalGatewayOptions.h"
#include "client/foundation/scenes/SceneBase.h"
#include "client/platform/VantorSettings.h"
#include "client/platform/vantor/Dialogs.h"
#include "client/start/AuthService.h"
#include "client/start/CoreInstaller.h"
#include "common/container/ServiceLocator.h"
#include "common/data/Files.h"
#include "common/tasks/SteadyClock.h"
#include "engine/audio/SoundDevice.h"
#include "engine/audio/SoundEngine.h"
#include "engine/device/Folders.h"
#include "engine/render/Screen.h"
#include "engine/render/text/Fonts.h"
#include <cstdio>
#include <thread>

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

/// The sign-in begins with a random wait, during which the window can open. So the few requests before it go first,
/// unless the network is slow. The game's time stands still, because nothing is seen yet.
static void RunUntilSignIn(World& world) {
    using namespace std::chrono;
    const auto& auth = ServiceLocator<Client::AuthService>::Service();
    for (const auto end = steady_clock::now() + 80ms; !auth.hasBegun() && steady_clock::now() < end;) {
        std::this_thread::sleep_for(250us);
        world.Frame(0);
    }
}

void Play(bool headless, const std::function<void()>& beforeFirstFrame) {
    // Without any font the game ends here, or each text would fail in each frame.
    Fonts::Measure({"", Fonts::Typeface::Bold}, 1);
    const SteadyClock clock(DateTimeProvider::Current()); // one for the game and its gateway
    const ClockScope clockScope(clock);
    // These must outlive the world. The gateway has a lock of its own.
    std::optional<Sandbox::LocalGateway> gateway;
    std::unique_ptr<FileLock> accountLock;
    World world;
    Subscription firstSceneWatch;
    Client::RegisterClient();
    const auto folder = Folders::Data() / (headless ? "headless" : "");
    const auto server = Client::VantorSettingsLoader().Load()->ServerAddress;
    const auto clientFolder = ClientFolder(folder, server);
    if (server.empty()) {
        auto options = LocalGatewayOptions();
        options.stateFile = folder / "gateway" / "player.json";
        options.clientFolder = clientFolder;
        gateway.emplace(std::move(options));
        Client::ConnectTo(gateway->Address(), gateway->PlatformAddress(), gateway->Secret());
    } else if (accountLock = FileLock::TryAcquire(clientFolder / "lock"); !accountLock) {
        throw FileException("The game is running already: another one is using " + clientFolder.string() + ".");
    }
    Folders::SetData(clientFolder); // after the gateway, which may have renamed it
    constexpr vec2 WindowSize(1280, 720);
    auto& screen = Screen::Get();
    if (headless)
        PrepareHeadless(world, firstSceneWatch);
    else
        screen.SetSize(WindowSize);
    Client::StartGame();
    if (beforeFirstFrame) beforeFirstFrame();
    if (!headless) {
        RunUntilSignIn(world);
        screen.OpenWindow("Korvane", WindowSize);
        SoundEngine::Get().SetDevice(SoundDevice::Open());
    }
    screen.Run(world);
    screen.CloseWindow(); // what is still running can take a moment to end
}

} // namespace Korvane
