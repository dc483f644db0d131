#include "engine/render/textures/RasterState.h"
#include "engine/render/cache/TextureCache.h"
#include "engine/render/gl/Window.h"
#include "tests/engine/render/SlowSprite.h"
#include <gtest/gtest.h>
#include <thread>

using namespace Engine;

namespace {

struct RasterStateTest : testing::Test {
    Gl::Window window;
    Gl::Context context{window};
    TextureCache cache{context, true};
    std::shared_ptr<const Texture> sprite = std::make_shared<Sprite>();
    RasterState state;
    RasterStateTest() { cache.budget = 64 << 20; }

    /// Draws it at each of the sizes in one frame, and returns the size of the last raster.
    float Frame(std::initializer_list<float> sizes) {
        RasterSize chosen;
        for (const float size : sizes) {
            chosen = state.Choose(cache, sprite, {vec2(100)}, {vec2(size)});
            cache.Upload(cache.Get(sprite, chosen));
        }
        cache.EndFrame();
        return chosen.pixels.x;
    }
    void WaitForWorkers() const {
        while (cache.backlog().small > 0) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    /// Runs frames until the raster is another one; workers decide how many that takes.
    template <class F> float NextRaster(F frame) {
        const float first = frame(0);
        for (int i = 1; i < 1'000; ++i, std::this_thread::sleep_for(std::chrono::milliseconds(5)))
            if (const float size = frame(i); size != first) return size;
        return first;
    }
};

TEST_F(RasterStateTest, GraphicIsNeverStretchedMuchWhileItGrowsAndSharpOnceItRests) {
    for (float size = 10; size < 300; size *= 1.1f) {
        EXPECT_LT(size / Frame({size}), 1.7f);
        WaitForWorkers();
    }
    EXPECT_LT(cache.rasterCount(), 6u);
    EXPECT_TRUE(NextRaster([&](int) { return Frame({300}) == 300; }));
}

TEST_F(RasterStateTest, WhatSpringsUpIsBlurredForTwoFramesAtMost) {
    int blurredFrames = 0;
    for (const float size : {56, 102, 141, 176, 206, 230, 250, 267, 280, 290, 296, 300}) { // as rewards do
        blurredFrames += size / Frame({size}) > 1.25f;
        WaitForWorkers();
    }
    EXPECT_LE(blurredFrames, 2);
}

TEST_F(RasterStateTest, GraphicGetsItsNextRasterAtOnceAfterACut) {
    EXPECT_EQ(NextRaster([&](int) { return Frame({400}); }), 400);
    const auto before = cache.rasterCount();
    for (int i = 0; i < 2; ++i) Frame({1400});
    EXPECT_EQ(cache.rasterCount(), before + 1);
}

TEST_F(RasterStateTest, RasterThatExistsIsTakenAtOnce) {
    Frame({100});
    EXPECT_EQ(NextRaster([&](int) { return Frame({30}); }), 30);
    Frame({60});
    EXPECT_EQ(Frame({60}), 100); // sharp enough while it grows
    Frame({30});
    EXPECT_EQ(Frame({30}), 30);
}

TEST_F(RasterStateTest, GraphicThatNeverRestsStillGetsASharpRaster) {
    Frame({100});
    const auto breathe = [&](int i) { return Frame({120.f + i % 7}); };
    EXPECT_NEAR(NextRaster(breathe), 120, 7);
    for (int i = 0; i < 50; ++i) breathe(i);
    EXPECT_EQ(cache.rasterCount(), 2u);
}

TEST_F(RasterStateTest, GraphicThatStandsStillWhileNoFrameIsShownKeepsItsRaster) {
    Frame({100});
    for (int i = 0; i < 10; ++i) {
        state.Choose(cache, sprite, {vec2(100)}, {vec2(10)});
        cache.EndFrame(false);
    }
    EXPECT_EQ(cache.rasterCount(), 1u);
}

TEST_F(RasterStateTest, RasterIsNearEnoughUntilStretchingWouldShow) {
    Frame({100});
    for (const auto [wanted, isNear] : {std::pair(70, false), {85, true}, {105, true}, {115, false}})
        EXPECT_EQ(cache.FindNearEnough(*sprite, {vec2(wanted)}).has_value(), isNear) << wanted;
    EXPECT_FALSE(cache.FindNearEnough(*sprite, {.pixels = vec2(100), .element = 2}));
}

TEST_F(RasterStateTest, LargeGraphicIsDrawnAlthoughAllWorkersAreBusy) {
    std::vector<std::shared_ptr<SlowSprite>> busy(4); // as many as there are workers at most
    for (auto& each : busy) cache.Get(each = std::make_shared<SlowSprite>(), {vec2(10)});
    cache.waitLimit = std::chrono::milliseconds(30);
    const auto& raster = state.Choose(cache, sprite, {vec2(2000, 1000)}, {vec2(2000, 1000)});
    EXPECT_TRUE(cache.TryUpload(cache.Get(sprite, raster)));
    for (const auto& each : busy) each->released.count_down();
}

TEST(RasterWorkersTest, GroundComesBeforeTheSmallRastersThatStandOnIt) {
    std::latch begin(1), groundIsDone(1);
    RasterWorkers workers;
    const auto addJobs = [&workers](std::latch& awaited) {
        for (int i = 0; i < 4; ++i) // as many as there are workers at most
            workers.Add(std::make_shared<RasterJob>([&awaited] { return awaited.wait(), PreparedRaster(); }), 100);
    };
    addJobs(begin);
    addJobs(groundIsDone);
    const auto ground = std::make_shared<RasterJob>([] { return PreparedRaster(); });
    workers.Add(ground, 2 * LargeRasterArea);
    begin.count_down();
    EXPECT_TRUE(ground->WaitFor(std::chrono::seconds(20)));
    groundIsDone.count_down();
}

TEST(RasterWorkersTest, LargeRasterIsMadeAlthoughSomeIdleWorkersLeaveItAlone) {
    RasterWorkers workers;
    for (int i = 0; i < 8; ++i) {
        const auto ground = std::make_shared<RasterJob>([] { return PreparedRaster(); });
        workers.Add(ground, 2 * LargeRasterArea);
        ASSERT_TRUE(ground->WaitFor(std::chrono::seconds(20)));
    }
}

TEST_F(RasterStateTest, LargeRasterArrivesCroppedFromTheUploadThread) {
    const auto band = std::make_shared<Sprite>();
    band->layers = {{.size = {1, 0.2f}, .top = {1, 0, 0, 1}}};
    auto& cached = cache.Get(band, {vec2(1500, 1000)});
    ASSERT_TRUE(cache.Upload(cached));
    const auto stored = cached.region->texture().Read();
    EXPECT_EQ(stored.height, 202);
    EXPECT_EQ(stored.pixels[101 * stored.width + 750] | 1, 0xFF0000FF); // red is dithered
    EXPECT_EQ(stored.pixels[750], 0u);
}

TEST_F(RasterStateTest, SharperRasterWaitsForAFrameThatHasUploadedLittle) {
    Frame({100});
    cache.Get(sprite, {vec2(300)}).pending->WaitFor(std::chrono::seconds(60));
    for (int i = 0; i < 6; ++i) {
        for (int upload = 0; upload < 8; ++upload) cache.Upload(cache.Get(std::make_shared<Texture>(300, 300), {}));
        EXPECT_EQ(Frame({300}), 100);
    }
    EXPECT_EQ(Frame({300}), 300);
}

TEST_F(RasterStateTest, FrameGivesUpOnASlowRasterAndALaterOneGetsIt) {
    const auto slow = std::make_shared<SlowSprite>();
    cache.waitLimit = std::chrono::milliseconds(1);
    EXPECT_FALSE(cache.TryUpload(cache.Get(slow, {vec2(200)})));
    cache.EndFrame();

    slow->released.count_down();
    cache.waitLimit = std::chrono::seconds(60);
    EXPECT_TRUE(cache.TryUpload(cache.Get(slow, {vec2(200)})));
}

TEST_F(RasterStateTest, LargestOfSeveralCamerasCounts) {
    EXPECT_EQ(NextRaster([&](int) { return Frame({50, 130, 60}); }), 130);
}

} // namespace
