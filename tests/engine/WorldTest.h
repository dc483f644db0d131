#pragma once
#include "engine/frame/World.h"
#include <gmock/gmock.h>

namespace Engine {

/// A world of its own, moved by hand. A failure that is logged and not taken fails the test.
struct WorldTest : testing::Test {
    FailureLog failures;
    std::vector<std::string> diary; // for what the test wants to know of; it outlives the objects
    World world;

    ~WorldTest() override { EXPECT_THAT(failures.Take(), testing::IsEmpty()); }
    void Frames(int count, double seconds = 0.125) {
        for (int i = 0; i < count; ++i) world.Frame(seconds);
    }
    /// What was written down since the last call.
    std::vector<std::string> Take() { return std::exchange(diary, {}); }
};

} // namespace Engine
