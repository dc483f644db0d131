#pragma once
#include "client/foundation/objects/GameObjectPool.h"
#include "engine/stage/ParticleSystem.h"

namespace Korvane::Client {

/// A pooled particle effect that returns to its pool when it has played.
class ParticleSystemPoolable : public Component, public IPoolable {
public:
    void Play();

    void OnPulledFromPool() override;
    void OnReturnedToPool() override;
    BOOST_DESCRIBE_CLASS(ParticleSystemPoolable, (Component), (), (), (_particleSystem))

private:
    Ref<ParticleSystem> _particleSystem;
    Subscription _stopped;
};

} // namespace Korvane::Client
