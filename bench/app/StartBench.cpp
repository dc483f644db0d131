#include "app/Gallery.h"
#include "bench/FrameMeter.h"
#include "client/foundation/screens/IUiService.h"
#include "client/start/CoreInstaller.h"
#include "client/platform/VantorSettings.h"
#include "client/platform/vantor/Dialogs.h"
#include "client/start/DebugStart.h"
#include "client/start/InitialLoadingScreen.h"
#include "common/container/ServiceLocator.h"
#include "engine/assets/Content.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"
#include "engine/render/Screen.h"
#include "sandbox/LocalGateway.h"
#include "tests/common/TempFolder.h"
#include "tools/Register.h"
#include <SDL2/SDL_hints.h>

using namespace Korvane;
using namespace Engine;

/// Starts the game as the program does, in real time, and returns the seconds until the hub is uncovered.
static double StartUpToTheHub(const TempFolder& data) {
    constexpr double TimeLimit = 15; // seconds
    const auto begin = std::chrono::steady_clock::now();
    std::optional<Sandbox::LocalGateway> gateway; // must outlive the world
    World world;
    Folders::SetData(data.path / "client");
    Client::RegisterClient();
    Client::Vantor::TosDialog::Accept("en-US");
    Client::MarkTutorialDone();
    gateway.emplace(Sandbox::GatewayOptions{.stateFile = data.path / "player.json"});
    Client::ConnectTo(gateway->Address(), gateway->PlatformAddress(), gateway->Secret());
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    Screen::Get().OpenWindow("Start", {1280, 720});
    Client::StartGame();
    const auto watch = world.DrawingBegins.Subscribe([&] {
        const auto& ui = ServiceLocator<Client::IUiService>::Service();
        if (ui.GetById(Client::UiId::MainScreen) && !world.Find<Client::InitialLoadingScreen>()) Screen::Get().Close();
        if (world.realTime > TimeLimit) Screen::Get().Close();
    });
    Screen::Get().Run(world);
    if (world.realTime > TimeLimit) throw Exception("The hub did not appear.");
    Screen::Get().FinishDrawing();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
}

/// The second start, with the local gateway, the window and its shaders. The loading screen stays for at least half a
/// second by design, which is added to the budget.
SCENARIO(WarmStart) {
    constexpr double Budget = 0.5, MinimumLoadingScreen = 0.5;
    const TempFolder data;
    StartUpToTheHub(data);
    Report(state, "until the hub is seen (s)", StartUpToTheHub(data), Budget + MinimumLoadingScreen);
}

/// Loads all content files into assets and templates.
static void ReadContent(benchmark::State& state) {
    for (auto _ : state) {
        World world;
        RegisterGallery();
        Tools::RegisterTools();
        Client::RegisterClient();
        auto& content = Content::Get();
        for (const auto& path : content.Files())
            if (path.find('/') != path.npos) content.ReadFile(path);
    }
}
BENCHMARK(ReadContent)->Unit(benchmark::kMillisecond);
