/*
 * Computes the particles alive at a given time from the seed, instead of simulating them step by
 * step. Particles works out which emission indices can still be alive, and AddParticle rebuilds
 * each one from its index and age, or carries it on from a motion stored by SetParticles. Updated
 * advances the clock only while playing, whereas Seek sets the clock and holds it.
 */
#include "engine/stage/ParticleSystem.h"
#include "engine/frame/World.h"
#include "engine/math/VisualRandom.h"
#include <algorithm>
#include <numbers>

namespace Engine {

/// The random numbers of one particle, determined by the seed and the particle's index.
class ParticleRandom {
public:
    ParticleRandom(unsigned seed, std::uint64_t index) : _state(std::uint64_t(seed) << 32 ^ index) {}
    float Next() { // from 0 to 1
        std::uint64_t mixed = _state += 0x9E3779B97F4A7C15;
        mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
        // The top 24 bits fit a float exactly, so the result stays below 1.
        return float((mixed ^ mixed >> 31) >> 40) / (1 << 24);
    }
    float InRange(vec2 range) { return range.x + (range.y - range.x) * Next(); }
    /// A random direction within `spread` degrees of the z axis.
    vec3 Direction(float spread) {
        // An even z spreads the directions evenly over the cap: 60 degrees draw z from 0.5 to 1,
        // and 180 cover the whole sphere.
        const float z = 1 - Next() * (1 - std::cos(glm::radians(spread)));
        const float azimuth = Next() * 2 * std::numbers::pi_v<float>, sine = std::sqrt(1 - z * z);
        return {std::cos(azimuth) * sine, std::sin(azimuth) * sine, z};
    }

private:
    std::uint64_t _state;
};

void ParticleSystem::AddParticle(std::uint64_t index, double age) const {
    ParticleRandom random(_seed, index);
    const float lifeSpan = random.InRange(lifetime), time = float(age);
    // This also keeps a lifetime of 0 out of the divisions below.
    if (time >= lifeSpan) return;
    // The cube root fills the sphere's volume evenly; without it the particles would crowd at the
    // center.
    const vec3 start = random.Direction(180) * std::cbrt(random.Next()) * radius;
    const vec3 velocity = LookRotation(direction) * random.Direction(spread) * random.InRange(speed);
    const float startSize = random.InRange(size), rotation = random.InRange(angle) + random.InRange(spin) * time;
    const auto written = std::ranges::lower_bound(_written, index, {}, &Motion::id);
    const Motion motion =
        written != _written.end() && written->id == index ? *written : Motion{index, 0, start, velocity};
    const float elapsed = time - motion.age;
    // Drag in closed form: a drag of 2 over 0.5 seconds leaves 0.37 of the velocity and travels
    // 0.32 times it, against 0.5 times without drag. The acceleration is not dragged.
    const float decay = std::exp(-drag * elapsed), travel = drag > 0 ? (1 - decay) / drag : elapsed;
    _particles.push_back({motion.position + motion.velocity * travel + acceleration * (elapsed * elapsed / 2),
                          startSize * (sizeOverLifetime.keys.empty() ? 1 : sizeOverLifetime.At(time / lifeSpan)),
                          rotation, colors.At(time / lifeSpan), motion.velocity * decay + acceleration * elapsed, time,
                          lifeSpan, index});
}

void ParticleSystem::SetParticles(std::span<const Particle> particles) {
    _written.clear();
    for (const auto& each : particles) _written.push_back({each.id, each.age, each.position, each.velocity});
    // AddParticle finds a motion by binary search, which needs this order.
    std::ranges::sort(_written, {}, &Motion::id);
}

const std::vector<ParticleSystem::Particle>& ParticleSystem::Particles() const {
    _particles.clear();
    const double time = _time - delay;
    if (_mode == Mode::Idle || time < 0) return _particles;
    // Older particles cannot be alive. At rate 10, lifetimes up to 1 and time 3, a looping system
    // tries the indices 20 to 30, and AddParticle drops those that died early.
    const double oldest = std::max(time - lifetime.y, 0.0), newest = loops ? time : std::min<double>(time, duration);
    for (auto i = std::uint64_t(std::ceil(oldest * rate)); rate > 0 && i <= newest * rate; ++i)
        AddParticle(i * 2, time - i / rate);
    const bool repeats = loops && duration > 0;
    const auto last = repeats ? std::uint64_t(newest / duration) : 0;
    // Bursts get odd ids and the steady stream even ones, so the two never share random numbers or
    // a stored motion. Without repeats, only loop 0 is tried.
    for (auto loop = repeats ? std::uint64_t(oldest / duration) : 0; loop <= last; ++loop)
        for (int i = 0; i < burst; ++i) AddParticle((loop * burst + i) * 2 + 1, time - loop * duration);
    return _particles;
}

void ParticleSystem::Begin() {
    _mode = Mode::Playing;
    _time = 0;
    _written.clear();
    _seed = unsigned(VisualRandom::Between(0, 1 << 30));
}

void ParticleSystem::Play() {
    for (const auto& system : object().GetAllInChildren<ParticleSystem>(true)) system->Begin();
}

void ParticleSystem::Stop() {
    for (const auto& system : object().GetAllInChildren<ParticleSystem>(true)) system->End();
}

void ParticleSystem::End() {
    // The mode changes before the event, so a handler sees the system idle, and calling Stop there
    // does not raise it again. Ending a scrubbed system raises nothing.
    if (std::exchange(_mode, Mode::Idle) == Mode::Playing) Stopped();
}

void ParticleSystem::Seek(double time, unsigned seed) {
    // Stored motions hold only from their moment on and for the particles of their own seed.
    if (time < _time || seed != _seed) _written.clear();
    _mode = Mode::Scrubbing;
    _time = time;
    _seed = seed;
}

void ParticleSystem::Enabled() {
    if (playWhenEnabled && _mode == Mode::Idle) Begin();
}

void ParticleSystem::Updated() {
    if (_mode != Mode::Playing) return;
    _time = std::max(0.0, _time + World::Get().deltaTime * timeScale);
    // With a delay of 0.5, a duration of 1 and lifetimes up to 2, the end comes at 3.5, or at 2.5
    // if there are only bursts.
    if (loops || _time < delay + (rate > 0 ? duration : 0) + lifetime.y) return;
    // A descendant that is still playing, such as a looping one, holds back the end of this
    // system.
    for (const auto& descendant : object().GetAllInChildren<ParticleSystem>())
        if (descendant.get() != this && descendant->playing()) return;
    End();
}

} // namespace Engine
