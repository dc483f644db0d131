#pragma once
#include "engine/math/Math.h"

namespace Engine {

/// Random numbers for visual effects only. Battle logic has its own deterministic generators.
struct VisualRandom {
    static float Between(float from, float to);
    /// An integer in [from, end); `from` if the range is empty.
    static int Between(int from, int end);
    /// Uniformly distributed on the surface of the unit sphere, and in its volume.
    static vec3 OnUnitSphere();
    static vec3 InsideUnitSphere();
    /// The same seed gives the same sequence.
    static void Seed(unsigned seed);
};

} // namespace Engine
