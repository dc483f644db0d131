#include "engine/scene/Chance.h"
#include "engine/frame/World.h"
#include <random>

namespace Engine {

static std::minstd_rand& Generator() {
    struct Seeded {
        std::minstd_rand generator{std::random_device{}()};
    };
    return World::Get().Part<Seeded>().generator;
}

float Chance::Between(float from, float to) {
    return from + (to - from) * std::uniform_real_distribution<float>()(Generator());
}
int Chance::Between(int from, int below) {
    return below > from ? std::uniform_int_distribution(from, below - 1)(Generator()) : from;
}
void Chance::Seed(unsigned seed) { Generator().seed(seed); }

} // namespace Engine
