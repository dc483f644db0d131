#include "app/Gallery.h"
#include "bench/FrameMeter.h"
#include "client/start/CoreInstaller.h"
#include "engine/device/Device.h"
#include "engine/render/Screen.h"

using namespace Engine;

SCENARIO(GalleryShaders) {
    struct : Player {
        void TestBody() override {}
    } player;
    Korvane::RegisterGallery();
    Korvane::Client::RegisterClient();
    OpenWindow();
    player.world.LoadScene("Rendering");
    player.Wait(3);
    MeasureIdleFrames(state, player);
    ReportDrawCallBudget(state);
}

/// The offscreen driver gives no refresh, so the frame loop alone keeps the rate.
SCENARIO(FrameRateOfThirty) {
    constexpr double Seconds = 2;
    World world;
    OpenWindow();
    DeviceSettings::Get().frameRate = 30;
    const auto watch = world.Ticked.Subscribe([&] {
        if (world.realTime >= Seconds) Screen::Get().Close();
    });
    Screen::Get().Run(world);
    Report(state, "frames a second", (world.frame - 1) / world.realTime);
}

/// Creating a context and drawing with every shader once. The first run fills the driver's shader cache.
static void ShaderWarmUp(benchmark::State& state) {
    const auto warmUp = [] {
        World world;
        Screen::Get().WarmUpShaders();
    };
    warmUp();
    for (auto _ : state) warmUp();
}
BENCHMARK(ShaderWarmUp)->Iterations(3)->Unit(benchmark::kMillisecond);
