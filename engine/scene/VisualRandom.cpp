/*
 * Draws random numbers from one generator, kept as a singleton in the World and seeded by the
 * random device until Seed is called.
 */
#include "engine/scene/VisualRandom.h"
#include "engine/frame/World.h"
#include <random>

namespace Engine {

static std::minstd_rand& Generator() {
    struct Seeded {
        std::minstd_rand generator{std::random_device{}()};
    };
    return World::Get().Singleton<Seeded>().generator;
}

float VisualRandom::Between(float from, float to) {
    return from + (to - from) * std::uniform_real_distribution<float>()(Generator());
}
// The end is excluded: (0, 3) gives 0, 1 or 2, and an empty range gives its start.
int VisualRandom::Between(int from, int end) {
    return end > from ? std::uniform_int_distribution(from, end - 1)(Generator()) : from;
}
void VisualRandom::Seed(unsigned seed) { Generator().seed(seed); }

} // namespace Engine
