#pragma once
#include "engine/stage/ParticleSystem.h"

namespace Korvane::Client {
using namespace Engine;

/// Accelerates a system's particles towards this object.
class ParticleGravitate : public Component {
public:
    Ref<ParticleSystem> system;
    float power = 0; // speed added in each frame
    BOOST_DESCRIBE_CLASS(ParticleGravitate, (Component), (system, power), (), ())

private:
    void LateUpdated() override;

    std::vector<ParticleSystem::Particle> _particles; // reused to avoid allocations
};

/// Sends a system's older particles to a target.
class ShootParticles : public Component {
public:
    BOOST_DESCRIBE_CLASS(ShootParticles, (Component), (), (),
                         (_particleSystem, _target, _radius, _startAtLifePercent, _power))

private:
    void Updated() override;

    Ref<ParticleSystem> _particleSystem;
    Ref<SceneObject> _target;
    float _radius = 0;                                // by which the aim scatters
    float _startAtLifePercent = 0;                    // 0 to 1; younger particles are left alone
    float _power = 0;                                 // distance in each frame
    std::vector<ParticleSystem::Particle> _particles; // reused to avoid allocations
};

} // namespace Korvane::Client
