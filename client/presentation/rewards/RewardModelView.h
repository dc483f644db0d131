#pragma once
#include "client/presentation/fighters/TargetView.h"
#include "engine/animation/animator/Animator.h"

namespace Korvane::Client {

/// What the chest and the gacha tome share: the places that the effects of their timelines aim at.
class RewardModelView : public TargetView {
public:
    SceneObject& EffectParent() const override { return *_effectParent; }
    SceneObject& ParticleHitPosition() const override { return *_particleHitPosition; }
    /// Absent if only timelines move the model.
    const Ref<Engine::Animator>& Animator() const { return _animator; }
    BOOST_DESCRIBE_CLASS(RewardModelView, (TargetView), (), (), (_effectParent, _particleHitPosition, _animator))

private:
    Ref<SceneObject> _effectParent, _particleHitPosition;
    Ref<Engine::Animator> _animator;
};

} // namespace Korvane::Client
