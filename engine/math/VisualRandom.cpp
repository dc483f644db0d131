#include "engine/math/VisualRandom.h"
#include "engine/frame/World.h"
#include <numbers>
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
int VisualRandom::Between(int from, int end) {
    return end > from ? std::uniform_int_distribution(from, end - 1)(Generator()) : from;
}

vec3 VisualRandom::OnUnitSphere() {
    const float z = Between(-1.f, 1.f);
    const float azimuth = Between(0.f, 2 * std::numbers::pi_v<float>), radius = std::sqrt(1 - z * z);
    return {std::cos(azimuth) * radius, std::sin(azimuth) * radius, z};
}
vec3 VisualRandom::InsideUnitSphere() {
    const vec3 direction = OnUnitSphere();
    return direction * std::cbrt(Between(0.f, 1.f));
}

void VisualRandom::Seed(unsigned seed) {
    std::seed_seq mixed{seed}; // else small seeds would all begin with small numbers
    Generator().seed(mixed);
}

} // namespace Engine
