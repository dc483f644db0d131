#pragma once
#include "engine/frame/World.h"
#include <gmock/gmock.h>

namespace Engine {

/// A world that the test advances manually. A logged failure that the test does not take fails it.
struct WorldTest : testing::Test {
    ErrorLogCapture failures;
    std::vector<std::string> eventLog; // declared before the world, so it outlives the objects
    World world;

    ~WorldTest() override { EXPECT_THAT(failures.Take(), testing::IsEmpty()); }
    void Frames(int count, double seconds = 0.125) {
        for (int i = 0; i < count; ++i) world.Frame(seconds);
    }
    /// Returns and clears the event log.
    std::vector<std::string> Take() { return std::exchange(eventLog, {}); }
};

} // namespace Engine
