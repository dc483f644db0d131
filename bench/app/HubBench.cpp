/*
 * Measures frames of two views, the home screen of a started game and a long list in the gallery,
 * by stepping a `World` by hand at 33 ms a frame. The home screen talks to a local gateway, runs
 * on a manual clock and reports allocations and draw calls too. Setup and settling happen before
 * the timed loops.
 */
#include "app/Gallery.h"
#include "app/gallery/GalleryWidgets.h"
#include "bench/Allocations.h"
#include "client/foundation/screens/IUiService.h"
#include "client/platform/VantorSettings.h"
#include "client/platform/vantor/Dialogs.h"
#include "client/start/CoreInstaller.h"
#include "common/container/ServiceLocator.h"
#include "common/tasks/Clock.h"
#include "engine/device/Folders.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "sandbox/LocalGateway.h"
#include "tests/common/TempFolder.h"
#include <SDL2/SDL_hints.h>
#include <benchmark/benchmark.h>

using namespace Korvane;
using namespace Engine;

/// A frame of the home view while Breakfast counts down: without drawing, or drawn in a window of the given height.
static void IdleHub(benchmark::State& state) {
    // The folder and the gateway are declared before the world, so they are destroyed after it.
    const TempFolder data;
    const Sandbox::LocalGateway gateway{{.player = Sandbox::NewPlayer().Has("energy_campaign", 5)}};
    ManualClock clock(DateTime(2030, 1, 1));
    const ClockScope programClock(clock);
    World world;
    Folders::SetData(data.path);
    Client::Vantor::TosDialog::Accept("en-US");
    Client::RegisterClient();
    Client::ConnectTo(gateway.Address(), gateway.PlatformAddress(), gateway.Secret());
    Client::StartGame();
    const auto frame = [&] {
        // Waits for the workers before each frame, so that their timing has less influence on what
        // a frame does. The clock and the world then advance by the same 33 ms.
        MainQueue::Current().WaitForWorkers();
        clock.Advance(std::chrono::milliseconds(33));
        world.Frame(0.033);
    };
    while (!ServiceLocator<Client::IUiService>::Service().GetById(Client::UiId::MainScreen)) frame();
    // An argument of 0 opens no window, and 720 gives one of 1280 by 720.
    if (state.range() > 0) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        Screen::Get().OpenWindow("Hub", {state.range() * 16 / 9, state.range()});
        Screen::Get().WarmUpShaders();
    }
    // These 90 frames are about 3 seconds of game time, in which work that the opening of the
    // screen started can end before the counting begins.
    for (int settling = 0; settling < 90; ++settling) frame();
    {
        // The scope ends the count together with the timed loop.
        const CountAllocations count(state);
        for (auto _ : state) frame();
    }
    state.counters["draw calls"] = Screen::Get().statistics().drawCalls;
}
BENCHMARK(IdleHub)->Arg(0)->Arg(720)->Iterations(120)->Unit(benchmark::kMillisecond);

/// The gallery's list of 10,000 rows, scrolled from end to end at five rows a frame, without drawing.
static void ScrollDynamicList(benchmark::State& state) {
    constexpr int Frames = 2'000;
    World world;
    RegisterGallery();
    Client::RegisterClient();
    auto& services = world.Singleton<Container>();
    Client::InstallCore(services);
    services.SetAsGlobal();
    auto& canvas = SceneObject::Make("Canvas");
    canvas.Add<Canvas>();
    const auto list =
        Copy(Content::Get().Template("gallery/Widgets"), canvas, false, &services).GetInChildren<GalleryList>();
    world.Frame(0.033);
    for (auto _ : state)
        for (int frame = 0; frame <= Frames; ++frame) {
            // Frame 0 sets 1, frame 1,000 sets 0.5 and frame 2,000 sets 0. With 10,000 rows over
            // 2,000 frames, that is five rows a frame.
            list->SetScrollPosition(1 - float(frame) / Frames, false);
            world.Frame(0.033);
        }
    state.counters["frames"] = Frames;
}
BENCHMARK(ScrollDynamicList)->Iterations(2)->Unit(benchmark::kMillisecond);
