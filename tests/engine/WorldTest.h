#pragma once
#include "engine/frame/World.h"
#include "engine/math/Color.h"
#include <gmock/gmock.h>

// What a failure shows in place of bytes.
namespace glm {
template <length_t N> void PrintTo(const vec<N, float>& value, std::ostream* out) {
    *out << testing::PrintToString(std::vector(&value[0], &value[0] + N));
}
} // namespace glm

namespace Engine {

inline void PrintTo(const Color& color, std::ostream* out) {
    *out << testing::PrintToString(std::vector{color.r, color.g, color.b, color.a});
}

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
