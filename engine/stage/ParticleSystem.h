#pragma once
#include "engine/math/Curve.h"
#include "engine/scene/SceneObject.h"
#include <span>

namespace Engine {

/// A particle emitter. Unless `SetParticles` is used, each particle is a function of the time and the seed alone, so an
/// effect can be evaluated at any time and is reproducible.
class ParticleSystem : public Component {
public:
    // ---- emission
    float delay = 0;    // before the emission, in seconds
    float duration = 1; // of the emission, in seconds
    bool loops = false;
    float rate = 0; // particles per second
    int burst = 0;  // particles emitted at the start of each loop

    // ---- motion and appearance. A vec2 is a random range: minimum and maximum.
    vec2 lifetime{1};
    vec3 direction{0, 1, 0}; // in local space
    float spread = 180;      // maximum angle from `direction`, in degrees
    vec2 speed{1};
    vec3 acceleration{0};
    float drag = 0;   // how quickly the initial velocity decays, per second
    float radius = 0; // of the emission sphere
    vec2 size{0.2f};
    vec2 angle{0}, spin{0}; // degrees, and degrees per second
    Curve sizeOverLifetime; // size multiplier; empty: constant
    ColorGradient colors;   // over their lifetime

    float timeScale = 1; // negative: backwards
    bool playWhenEnabled = true;

    /// Restarts this system and those of the object's descendants.
    void Play();
    /// Removes all particles, including those of descendant systems.
    void Stop();
    bool playing() const { return _mode == Mode::Playing; }
    /// Raised once for each play: when the last particle of this and all descendant systems has died, or inside `Stop`.
    Event<> Stopped;

    /// Holds the system at a time until the next `Seek` or `Play`.
    void Seek(double time, unsigned seed);

    struct Particle {
        vec3 position{0}; // in local space
        float size = 0, angle = 0;
        Color color;
        vec3 velocity{0};
        float age = 0, lifetime = 0; // in seconds
        std::uint64_t id = 0;
    };
    /// The live particles; valid until the next call.
    const std::vector<Particle>& Particles() const;
    /// Takes a changed copy of `Particles()`: each particle moves on from its given position and velocity. A restart
    /// or a `Seek` backwards discards the changes.
    void SetParticles(std::span<const Particle> particles);

    BOOST_DESCRIBE_CLASS(ParticleSystem, (Component),
                         (delay, duration, loops, rate, burst, lifetime, direction, spread, speed, acceleration, drag,
                          radius, size, angle, spin, sizeOverLifetime, colors, timeScale, playWhenEnabled),
                         (), ())

protected:
    void Enabled() override;
    void Updated() override;
    void Destroyed() override { End(); }

private:
    enum class Mode { Idle, Playing, Scrubbing };
    /// A particle's motion from a moment of its life on.
    struct Motion {
        std::uint64_t id;
        float age;
        vec3 position, velocity;
    };
    void Begin();
    void End();
    void AddParticle(std::uint64_t index, double age) const;

    Mode _mode = Mode::Idle;
    double _time = 0;
    unsigned _seed = 0;
    std::vector<Motion> _written;             // by `SetParticles`, sorted by id
    mutable std::vector<Particle> _particles; // reused to avoid allocations
};

} // namespace Engine
