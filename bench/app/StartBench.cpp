#include "app/Gallery.h"
#include "client/start/CoreInstaller.h"
#include "client/platform/VantorSettings.h"
#include "client/platform/vantor/Dialogs.h"
#include "common/tasks/Clock.h"
#include "engine/assets/Content.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"
#include "engine/render/Screen.h"
#include "sandbox/LocalGateway.h"
#include "tests/common/TempFolder.h"
#include "tools/Register.h"
#include <benchmark/benchmark.h>

using namespace Korvane;
using namespace Engine;

/// Start-up with a warm cache, up to the main scene. Waits on the manual clock take no time; the longest frame measures
/// main-thread work only.
static void WarmStart(benchmark::State& state) {
    const TempFolder data;
    const Sandbox::LocalGateway gateway;
    ManualClock clock(DateTime(2030, 1, 1));
    const ClockScope programClock(clock);
    const auto now = [] { return SystemClock().Elapsed(); };
    TimeSpan longest{0};
    const auto start = [&] {
        World world;
        Folders::SetData(data.path);
        Client::Vantor::TosDialog::Accept("en-US");
        Client::RegisterClient();
        Client::ConnectTo(gateway.Address(), gateway.PlatformAddress(), gateway.Secret());
        Client::StartGame();
        while (!world.FindScene("Main")) {
            MainQueue::Current().WaitForWorkers();
            clock.Advance(std::chrono::milliseconds(33));
            const auto begin = now();
            world.Frame(0.033);
            longest = std::max(longest, now() - begin);
        }
    };
    start(); // reads the game data for the first time
    longest = {};
    for (auto _ : state) start();
    state.counters["longest frame in ms"] = std::chrono::duration<double, std::milli>(longest).count();
}
BENCHMARK(WarmStart)->Unit(benchmark::kMillisecond);

/// A frame of the loading screen, drawn.
static void LoadingScreen(benchmark::State& state) {
    const TempFolder data;
    const Sandbox::LocalGateway gateway;
    ManualClock clock(DateTime(2030, 1, 1)); // never advanced, so start-up stays on the loading screen
    const ClockScope programClock(clock);
    World world;
    Folders::SetData(data.path);
    Client::RegisterClient();
    Client::ConnectTo(gateway.Address(), gateway.PlatformAddress(), gateway.Secret());
    Client::StartGame();
    auto& screen = Screen::Get();
    screen.SetSize({1280, 720});
    for (int frame = 0; frame < 60; ++frame) world.Frame(0.033);
    screen.Capture();
    for (auto _ : state) {
        world.Frame(0.033);
        screen.Capture();
    }
}
BENCHMARK(LoadingScreen)->Unit(benchmark::kMillisecond);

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
