#pragma once
#include "engine/scene/Curve.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

/// Small things that fly out of a place and fade. Where each of them is follows from the time and the seed alone, so an
/// effect can be shown at any moment, and the same seed gives the same picture.
class ParticleSystem : public Component {
public:
    // ---- when they come
    float duration = 1; // seconds in which they come
    bool loops = false;
    float rate = 0; // how many come in a second
    int burst = 0;  // how many come at once at the start, and of every loop

    // ---- what they do. Two numbers are the least and the most.
    vec2 lifetime{1};
    vec3 direction{0, 1, 0}; // in the object's own space
    float spread = 180;      // how far they stray from it, in degrees
    vec2 speed{1};
    vec3 force{0};    // pulls at them all the time
    float radius = 0; // of the ball in which they begin
    vec2 size{0.2f};
    vec2 angle{0}, spin{0}; // degrees, and degrees in a second
    Curve growth;           // of the size, over their lifetime; none: it stays
    ColorGradient colors;   // over their lifetime

    float pace = 1;
    bool playWhenEnabled = true;

    /// From the start, together with the systems below its object.
    void Play();
    /// All particles vanish, those of the systems below too.
    void Stop();
    bool playing() const { return _mode == Mode::Plays; }
    /// Once for each play: when the last particle of this and of the systems below is gone, or inside `Stop`.
    Event<> Stopped;

    /// Shows one moment, until it is run to another one or played.
    void RunTo(double time, unsigned seed);

    struct Particle {
        vec3 position{0}; // in the object's own space
        float size = 0, angle = 0;
        Color color;
    };
    /// Those that are there now; up to the next call.
    const std::vector<Particle>& Particles() const;

    BOOST_DESCRIBE_CLASS(ParticleSystem, (Component),
                         (duration, loops, rate, burst, lifetime, direction, spread, speed, force, radius, size, angle,
                          spin, growth, colors, pace, playWhenEnabled),
                         (), ())

protected:
    void Enabled() override;
    void Updated() override;
    void Destroyed() override { End(); }

private:
    enum class Mode { Rests, Plays, Shows };
    void Begin();
    void End();
    void AddParticle(std::uint64_t number, double age) const;

    Mode _mode = Mode::Rests;
    double _time = 0;
    unsigned _seed = 0;
    mutable std::vector<Particle> _particles; // kept for its memory
};

} // namespace Engine
