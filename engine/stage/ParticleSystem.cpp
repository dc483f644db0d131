#include "engine/stage/ParticleSystem.h"
#include "engine/frame/World.h"
#include "engine/scene/Chance.h"
#include <glm/geometric.hpp>
#include <numbers>

namespace Engine {

/// The chances of one particle: the same for the same seed and number.
class Rolls {
public:
    Rolls(unsigned seed, std::uint64_t number) : _state(std::uint64_t(seed) << 32 ^ number) {}
    float Next() { // from 0 to 1
        std::uint64_t mixed = _state += 0x9E3779B97F4A7C15;
        mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
        return float((mixed ^ mixed >> 31) >> 40) / (1 << 24);
    }
    float In(vec2 range) { return range.x + (range.y - range.x) * Next(); }
    /// A direction at most so many degrees away from the z axis.
    vec3 Direction(float spread) {
        const float z = 1 - Next() * (1 - std::cos(glm::radians(spread)));
        const float turn = Next() * 2 * std::numbers::pi_v<float>, beside = std::sqrt(1 - z * z);
        return {std::cos(turn) * beside, std::sin(turn) * beside, z};
    }

private:
    std::uint64_t _state;
};

void ParticleSystem::AddParticle(std::uint64_t number, double age) const {
    Rolls rolls(_seed, number);
    const float lives = rolls.In(lifetime), time = float(age);
    if (time >= lives) return;
    const vec3 start = rolls.Direction(180) * std::cbrt(rolls.Next()) * radius;
    const vec3 way = LookRotation(direction) * rolls.Direction(spread) * rolls.In(speed);
    const float large = rolls.In(size), turned = rolls.In(angle) + rolls.In(spin) * time;
    _particles.push_back({start + way * time + force * (time * time / 2),
                          large * (growth.keys.empty() ? 1 : growth.At(time / lives)), turned,
                          colors.At(time / lives)});
}

const std::vector<ParticleSystem::Particle>& ParticleSystem::Particles() const {
    _particles.clear();
    if (_mode == Mode::Rests) return _particles;
    const double oldest = std::max(_time - lifetime.y, 0.0), newest = loops ? _time : std::min<double>(_time, duration);
    for (auto i = std::uint64_t(std::ceil(oldest * rate)); rate > 0 && i <= newest * rate; ++i)
        AddParticle(i * 2, _time - i / rate);
    const bool again = loops && duration > 0;
    const auto last = again ? std::uint64_t(newest / duration) : 0;
    for (auto loop = again ? std::uint64_t(oldest / duration) : 0; loop <= last; ++loop)
        for (int i = 0; i < burst; ++i) AddParticle((loop * burst + i) * 2 + 1, _time - loop * duration);
    return _particles;
}

void ParticleSystem::Begin() {
    _mode = Mode::Plays;
    _time = 0;
    _seed = unsigned(Chance::Between(0, 1 << 30));
}

void ParticleSystem::Play() {
    for (const auto& system : object().GetAllBelow<ParticleSystem>(true)) system->Begin();
}

void ParticleSystem::Stop() {
    for (const auto& system : object().GetAllBelow<ParticleSystem>(true)) system->End();
}

void ParticleSystem::End() {
    if (std::exchange(_mode, Mode::Rests) == Mode::Plays) Stopped();
}

void ParticleSystem::RunTo(double time, unsigned seed) {
    _mode = Mode::Shows;
    _time = time;
    _seed = seed;
}

void ParticleSystem::Enabled() {
    if (playWhenEnabled && _mode == Mode::Rests) Begin();
}

void ParticleSystem::Updated() {
    if (_mode != Mode::Plays) return;
    _time += World::Get().deltaTime * pace;
    if (loops || _time < (rate > 0 ? duration : 0) + lifetime.y) return;
    for (const auto& below : object().GetAllBelow<ParticleSystem>())
        if (below.get() != this && below->playing()) return;
    End();
}

} // namespace Engine
