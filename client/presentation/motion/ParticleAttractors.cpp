#include "client/presentation/motion/ParticleAttractors.h"
#include "engine/math/Vectors.h"
#include "engine/math/VisualRandom.h"

namespace Korvane::Client {

void ParticleGravitate::LateUpdated() {
    _particles = system->Particles();
    const vec3 center = system->object().ToLocal(object().WorldPosition());
    for (auto& particle : _particles) particle.velocity += Normalized(center - particle.position) * power;
    system->SetParticles(_particles);
}

void ShootParticles::Updated() {
    _particles = _particleSystem->Particles();
    vec3 aim = _particleSystem->object().ToLocal(_target->WorldPosition());
    for (auto& particle : _particles) {
        if (particle.age / particle.lifetime <= _startAtLifePercent) continue;
        if (glm::distance(particle.position, aim) > _radius) aim += VisualRandom::InsideUnitSphere() * _radius;
        particle.position = MoveTowards(particle.position, aim, _power);
    }
    _particleSystem->SetParticles(_particles);
}

} // namespace Korvane::Client
