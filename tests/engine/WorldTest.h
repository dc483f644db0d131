#pragma once
#include "engine/frame/World.h"
#include <gmock/gmock.h>

namespace Engine {

/// A world of its own, moved by hand. A failure that is logged and not taken fails the test.
struct WorldTest : testing::Test {
    FailureLog failures;
    World world;

    ~WorldTest() override { EXPECT_THAT(failures.Take(), testing::IsEmpty()); }
    void Frames(int count, double seconds = 0.125) {
        for (int i = 0; i < count; ++i) world.Frame(seconds);
    }
};

} // namespace Engine
