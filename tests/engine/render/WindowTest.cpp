#include "engine/assets/reading/Preloading.h"
#include "engine/device/Device.h"
#include "engine/render/FramePacing.h"
#include "engine/render/RenderProfile.h"
#include "engine/render/gl/RenderThread.h"
#include "tests/engine/DrawTest.h"
#include "tests/engine/render/SlowSprite.h"
#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <thread>

using namespace Engine;

namespace {

/// A window of SDL's offscreen driver, which goes through the same code as one on a display.
struct WindowTest : DrawTest {
    Screen& screen = Screen::Get();
    SDL_Window* window = nullptr;
    WindowTest() {
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
        screen.OpenWindow("Test", {200, 100});
        // SDL 3 counts other objects along with windows.
        for (Uint32 id = 1; id < 100'000 && !window; ++id) window = SDL_GetWindowFromID(id);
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

TEST_F(WindowTest, MayEndBeforeItsFirstFrame) {} // while the render thread still links the first shaders

TEST_F(WindowTest, WaitsForTheDisplaysRefresh) {
    EXPECT_EQ(Gl::EnqueueAndWait(SDL_GL_GetSwapInterval), 1); // SDL turns it off with each new context
}

TEST_F(WindowTest, PictureFillsAWindowThatGrowsWhileItIsDrawnAndThenLeavesBlackBars) {
    screen.SetMinimumAspectRatio(2);
    Box(canvas, {100, 100}, Red, {-50, 0});
    screen.Capture(); // waits for all rasters, which a window's frame may not
    const auto grow = world.DrawingBegins.Subscribe([&] { SDL_SetWindowSize(window, 400, 600); });
    for (const int red : {255, 0}) {
        Frame();
        std::uint8_t pixel[4] = {};
        Gl::EnqueueAndWait([&] {
            glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
            glReadPixels(150, 50, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixel);
        });
        EXPECT_EQ(pixel[0], red);
    }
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
    auto left = coldShaders;
    int drawn = 0;
    const auto watch = world.DrawingBegins.Subscribe([&] {
        drawn += !pacing.skipsDrawing;
        left = screen.statistics().coldShaders;
        if (left + 3 <= coldShaders || drawn == 20) screen.Close(); // this frame may warm up another one
    });
    screen.Run(world);
    EXPECT_GT(drawn, 0);
    EXPECT_GT(world.frame, drawn);
    EXPECT_EQ(left, coldShaders - 3);
}

TEST_F(WindowTest, ObjectIsShownOnceAllItsPartsAreReady) {
    auto& box = Box(canvas, {190, 90}, Red);
    Box(box, {10, 10}, Blue);
    const auto slow = std::make_shared<SlowSprite>();
    box.Get<Image>()->sprite = slow;
    SceneObject::Make("Studio").Add<Camera>().target = std::make_shared<RenderTexture>(20, 20);
    Board({0, 0, 10}, {1, 1}, Green);
    FramePacing::Get().KeepPictureUntilComplete();
    EXPECT_FALSE(screen.Prepare(box));
    for (int i = 0; i < 3; ++i) {
        Frame();
        EXPECT_EQ(screen.statistics().drawCalls, 0); // nor does the studio's picture change, which is ready
    }
    slow->released.count_down();
    while (screen.statistics().drawCalls == 0) Frame();
    EXPECT_TRUE(screen.Prepare(box));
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

using FramePacingTest = WorldTest;

TEST_F(FramePacingTest, PictureIsKeptForASecondAtMost) {
    FramePacing pacing;
    const auto at = [](double seconds) {
        return FramePacing::Time(std::chrono::milliseconds(int(seconds * 1000) + 60'000));
    };
    struct Case {
        double time;
        bool isComplete, keeps;
    };
    // The rest is shown as it is, until one is complete.
    for (const auto [time, isComplete, keeps] : {Case{0, true, false},
                                                 {5, false, true},
                                                 {5.9, false, true},
                                                 {6.1, false, false},
                                                 {8, false, false},
                                                 {9, true, false},
                                                 {10, false, true}}) {
        pacing.PictureDrawn(isComplete, at(time));
        EXPECT_EQ(pacing.keepsPicture(at(time)), keeps) << "after " << time << " s";
    }
}

TEST_F(FramePacingTest, OnlyTheFirstPictureMayTakeTenSeconds) {
    FramePacing pacing;
    const FramePacing::Time start(std::chrono::hours(1));
    const auto after = [&](int seconds) { return start + std::chrono::seconds(seconds); };
    pacing.KeepPictureUntilComplete();
    pacing.PictureDrawn(false, start);
    EXPECT_TRUE(pacing.keepsPicture(after(9)));
    pacing.PictureDrawn(true, after(9));
    pacing.PictureDrawn(false, after(20));
    EXPECT_FALSE(pacing.keepsPicture(after(22)));
}

TEST_F(FramePacingTest, NoFrameWaitsLongForItsRasters) {
    using std::chrono::milliseconds;
    FramePacing pacing;
    const FramePacing::Time start(std::chrono::hours(1));
    for (const bool keepsPicture : {false, true}) {
        pacing.PictureDrawn(!keepsPicture, start);
        pacing.BeginFrame(start, false);
        for (const auto spent : {milliseconds(0), milliseconds(10), milliseconds(15)}) // on building a screen
            EXPECT_LE(spent + pacing.RasterWait(start + spent), milliseconds(20));
    }
}

TEST_F(FramePacingTest, OnlyExtraFramesAreNotDrawn) {
    DeviceSettings::Get().frameRate = 50;
    FramePacing pacing;
    const FramePacing::Time start(std::chrono::hours(1));
    struct Case {
        bool isExtra;
        int begin; // in milliseconds
        bool rendererIsBusy, isDrawn;
        int next;
    };
    using std::chrono::milliseconds;
    for (const auto& [isExtra, begin, rendererIsBusy, isDrawn, next] : {Case{false, 0, false, true, 0},
                                                                        {false, 0, true, true, 20},
                                                                        {false, 23, false, true, 40},
                                                                        {true, 40, true, false, 40},
                                                                        {true, 41, false, true, 41},
                                                                        {true, 42, false, false, 42}}) {
        pacing.extraFramesUntil = isExtra ? 1e6 : 0;
        pacing.BeginFrame(start + milliseconds(begin), rendererIsBusy);
        EXPECT_EQ(pacing.skipsDrawing, !isDrawn) << begin;
        const auto end = pacing.EndFrame(start + milliseconds(begin));
        EXPECT_EQ(std::chrono::floor<milliseconds>(end - start).count(), next) << begin;
    }
}

} // namespace
