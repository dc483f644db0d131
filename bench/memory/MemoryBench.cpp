#include "bench/Allocations.h"
#include "bench/FrameMeter.h"
#include "client/main/scene/LoadingOverlay.h"
#include "client/services/islands/IslandService.h"
#include "engine/audio/SoundDevice.h"
#include "engine/audio/SoundEngine.h"
#include "engine/render/FramePacing.h"
#include "engine/render/Screen.h"
#include "engine/render/text/Fonts.h"
#include "tests/campaign/CampaignPlayer.h"
#include <fstream>
#include <map>
#include <thread>

namespace Korvane::Client {

/// A figure of the whole process, with the local gateway, the driver and its textures.
static double ReadMegabytes(const std::string& key) {
    std::ifstream status("/proc/self/status");
    double kilobytes = 0;
    for (std::string word; status >> word && word != key + ":";) {
    }
    status >> kilobytes;
    return kilobytes * 1024 / 1e6;
}

/// Draws the frame until all its rasters are in their textures, as they are after a moment in the game.
static void DrawUntilSettled(World& world) {
    auto& screen = Screen::Get();
    FramePacing::Get().skipsDrawing = false;
    screen.PreloadTextures();
    for (auto left = screen.statistics(); left.missingRasters + left.coarseRasters > 0; left = screen.statistics())
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    screen.Present(world);
    screen.FinishDrawing();
}

/// After a second's frames, because temporary render targets are released only after some.
static double MeasureMegabytes(World& world, SoundDevice& sounds) {
    sounds.samples.WaitUntilReady();
    for (int frame = 0; frame < 30; ++frame) DrawUntilSettled(world);
    return ReadMegabytes("VmRSS");
}

/// What the game's own objects take, without textures, fonts and sounds, whose caches are bounded but vary. The
/// driver's buffers, which come and go by the megabyte, are not counted either.
static double MeasureHeapMegabytes(SoundDevice& sounds) {
    Screen::Get().ReleaseTextures();
    Fonts::CloseIdle();
    sounds.samples.WaitUntilReady();
    return (double(AllocatedBytes()) - double(sounds.samples.bytes())) / 1e6;
}

/// A device whose sound nobody hears, because the game runs faster than one could play it.
static SoundDevice& AddSilentDevice() {
    auto device = std::make_unique<SoundDevice>();
    auto& added = *device;
    SoundEngine::Get().SetDevice(std::move(device));
    return added;
}

/// Drawing every frame would take hours. It draws a screen that has settled, and then not for a while. So rasters are
/// evicted by the budget alone, never for their age. A loading overlay waits for rasters in the game's time, which
/// passes faster here than they are made.
static void DrawSomeFrames(App& game, Mixer& mixer) {
    game.runFrame = [&world = game.world, &mixer, top = UiId::DefaultUi, framesOnTop = 0,
                     due = std::map<UiId, double>()](double seconds) mutable {
        constexpr int FramesToSettle = 12;
        FramePacing::Get().skipsDrawing = true;
        world.Frame(seconds);
        std::vector<vec2> sound(std::size_t(seconds * Mixer::Rate));
        mixer.Mix(sound);
        if (world.Find<LoadingOverlay>()) DrawUntilSettled(world);
        if (framesOnTop >= FramesToSettle && world.realTime >= due[top]) {
            DrawUntilSettled(world);
            due[top] = world.realTime + 45;
        }
        framesOnTop = std::exchange(top, App::Topmost()) == App::Topmost() ? framesOnTop + 1 : 0;
    };
}

SCENARIO(MemoryAt1080p) {
    constexpr double Budget = 440; // runs of the same build differ by 10
    TutorialTest game;
    OpenWindow(1080);
    auto& sounds = AddSilentDevice();
    DrawSomeFrames(game, sounds.mixer);
    CampaignPlayer player(game, 1);
    for (const auto& island : GetService<IIslandService>().GetCampaignIslands()) player.WinIsland(*island);
    player.WaitForNextDay();
    Report(state, "after the campaign (MB)", MeasureMegabytes(game.world, sounds), Budget);
    Report(state, "of that, mapped files (MB)", ReadMegabytes("RssFile"));
    Report(state, "of that, sounds (MB)", sounds.samples.bytes() / 1e6);
    Report(state, "peak of the campaign (MB)", ReadMegabytes("VmHWM"));

    player.TravelTo("meadow");
    double heapAfterTwo = 0;
    for (int round = 1; round <= 10; ++round) {
        Navigator{game}.VisitAllRoutes();
        if (round != 2) continue;
        Report(state, "after round 2 of screens (MB)", MeasureMegabytes(game.world, sounds), Budget);
        heapAfterTwo = MeasureHeapMegabytes(sounds);
    }
    Report(state, "after round 10 of screens (MB)", MeasureMegabytes(game.world, sounds), Budget);
    Report(state, "heap growth between them (MB)", MeasureHeapMegabytes(sounds) - heapAfterTwo, 1);
}

} // namespace Korvane::Client
