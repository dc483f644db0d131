#include "client/widgets/ParticleSystemPoolable.h"

namespace Korvane::Client {

void ParticleSystemPoolable::Play() {
    _stopped = {}; // restarting an effect must not return it
    _particleSystem->Play();
    _stopped = _particleSystem->Stopped.Subscribe([this] { ReturnToPool(*this); });
}

void ParticleSystemPoolable::OnPulledFromPool() { object().position = vec3(0); }

void ParticleSystemPoolable::OnReturnedToPool() {
    _stopped = {};
    _particleSystem->Stop();
}

} // namespace Korvane::Client
