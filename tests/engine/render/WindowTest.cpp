#include "engine/assets/reading/Preloading.h"
#include "engine/device/Device.h"
#include "engine/render/FramePacing.h"
#include "engine/render/RenderProfile.h"
#include "tests/engine/DrawTest.h"
#include <SDL2/SDL.h>
#include <thread>

using namespace Engine;

namespace {

/// A window of SDL's offscreen driver, which goes through the same code as one on a display.
struct WindowTest : DrawTest {
    Screen& screen = Screen::Get();
    SDL_Window* window;
    WindowTest() {
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
        screen.OpenWindow("Test", {200, 100});
        window = SDL_GetWindowFromID(1);
    }
};

TEST_F(WindowTest, FollowsItsSizeAndDrawsNothingWhileHidden) {
    SDL_SetWindowSize(window, 300, 100);
    Frame();
    EXPECT_EQ(screen.size(), vec2(300, 100));
    EXPECT_EQ(canvas.size, vec2(300, 100));

    auto& box = Box(canvas, {10, 10}, Red);
    box.Get<Image>()->material = MaterialOf("Additive");
    screen.Capture(); // waits for all rasters, which a window's frame may not
    const int drawCalls = screen.statistics().drawCalls;
    SDL_HideWindow(window);
    box.alpha = 0;
    Frame();
    EXPECT_EQ(screen.statistics().drawCalls, drawCalls);
    SDL_ShowWindow(window);
    Frame();
    EXPECT_EQ(screen.statistics().drawCalls, drawCalls - 1);
}

TEST_F(WindowTest, DisplaySleepsOnlyIfTheGameAllowsIt) {
    for (const bool allows : {true, false, true}) {
        DeviceSettings::Get().allowsSleep = allows;
        Frame();
        EXPECT_EQ(SDL_IsScreenSaverEnabled(), allows ? SDL_TRUE : SDL_FALSE);
    }
}

TEST_F(WindowTest, LoadingTimeRunsOutAndReturnsWithTheNextFrame) {
    EXPECT_TRUE(HasLoadingTime());
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_FALSE(HasLoadingTime());
    Frame();
    EXPECT_TRUE(HasLoadingTime());
}

TEST_F(WindowTest, ExtraFramesRunAndWarmUpShadersBetweenThoseThatAreDrawn) {
    DeviceSettings::Get().frameRate = 1;
    auto& pacing = FramePacing::Get();
    pacing.extraFramesUntil = 1e6;
    const auto coldShaders = screen.statistics().coldShaders;
    int drawn = 0;
    const auto watch = world.DrawingBegins.Subscribe([&] {
        drawn += !pacing.skipsDrawing;
        if (screen.statistics().coldShaders + 3 <= coldShaders || drawn == 20) screen.Close();
    });
    screen.Run(world);
    EXPECT_GT(drawn, 0);
    EXPECT_GT(world.frame, drawn);
    EXPECT_EQ(screen.statistics().coldShaders, coldShaders - 3);
}

TEST_F(WindowTest, HeldPictureStaysUntilTheNextOneIsComplete) {
    FramePacing::Get().extraFramesUntil = 1e6; // frames don't wait for rasters
    for (int i = 0; i < 20; ++i) Box(canvas, {20, 20}, Red, {i, 0}).Add<Label>().text = std::to_string(i);
    screen.HoldPicture();
    while (screen.statistics().drawCalls == 0) Frame();
    EXPECT_EQ(RenderProfile::Get().lateDraws, 0);
}

TEST_F(WindowTest, GoesOnDrawingAfterADeviceResetAndEndsWhenClosed) {
    Box(canvas, {40, 40}, Red);
    Frame();
    SDL_Event events[] = {{.type = SDL_RENDER_DEVICE_RESET},
                          {.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_CLOSE}}};
    for (auto& event : events) SDL_PushEvent(&event);
    screen.Run(world);
    // A window's frame waits only briefly for the textures, which are all made again.
    for (int frames = 0; frames < 1000 && screen.statistics().drawCalls == 0; ++frames) Frame();
    EXPECT_GT(screen.statistics().drawCalls, 0);
    ExpectPixel(screen.Capture(), {0, 0}, Red);
}

} // namespace
