#include "engine/render/gl/RenderThread.h"
#include "engine/render/gl/Texture.h"
#include "engine/render/gl/Window.h"
#include <gmock/gmock.h>
#include <latch>

using namespace Engine;

namespace {

struct RenderThreadTest : testing::Test {
    Gl::Window window;
    Gl::Context context{window};
};

TEST_F(RenderThreadTest, RecordsOneListAheadAndExecutesAllBeforeItEnds) {
    std::vector<int> executed;
    std::latch mayRun(1);
    {
        Gl::RenderThread thread(context);
        Gl::Enqueue([&] { mayRun.wait(), executed.push_back(1); });
        thread.Submit();
        Gl::Enqueue([&] { executed.push_back(2); });
        EXPECT_FALSE(thread.idle());
        mayRun.count_down();
        thread.Submit();
        Gl::Enqueue([&] { executed.push_back(3); });
    }
    EXPECT_THAT(executed, testing::ElementsAre(1, 2, 3));
}

TEST_F(RenderThreadTest, TextureServesItsCommandsAfterItIsDestroyedAndContextComesBack) {
    Gl::Texture target({1, 1}, {});
    {
        const Gl::RenderThread thread(context);
        Gl::Texture source({1, 1}, {});
        Bitmap pixel(1, 1);
        pixel.pixels[0] = 0xFF336699;
        source.Upload(pixel, {0, 0});
        source.CopyTo(target);
    }
    EXPECT_THAT(target.Read().pixels, testing::ElementsAre(0xFF336699));
}

} // namespace
