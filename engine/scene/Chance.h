#pragma once

namespace Engine {

/// Chance for looks only: where a number floats to, when a figure blinks. What decides a battle has its own generators.
struct Chance {
    static float Between(float from, float to);
    /// A whole number from `from` up to, not including, `below`; `from` when there is none.
    static int Between(int from, int below);
    /// Repeats the same values from here on.
    static void Seed(unsigned seed);
};

} // namespace Engine
