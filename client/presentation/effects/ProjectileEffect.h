#pragma once
#include "client/presentation/effects/InstantiatableEffect.h"
#include "client/presentation/fighters/TargetView.h"
#include "engine/animation/timeline/TimelinePlayer.h"

namespace Korvane::Client {

/// An effect that flies to a target. Its own timeline moves it with a `ProjectileControlAsset`.
class ProjectileEffect : public InstantiatableEffect {
public:
    /// `index` is what its damage messages carry: a position among the ability's targets, or -1 for all.
    virtual void Setup(const Ref<SceneObject>& spawnPosition, const SceneObject& targetPosition,
                       const Ref<TargetView>& target, int index);
    /// `lerp` is 0 at the start and 1 at the target, and may overshoot. An end that snaps follows its object.
    void UpdateLerping(float lerp, vec3 extraOffset, bool snapFrom, bool snapTo) const;
    /// Publishes the damage message each time the flag rises.
    void UpdateDamage(bool triggerDamage);

    BOOST_DESCRIBE_CLASS(ProjectileEffect, (InstantiatableEffect), (), (),
                         (_projectile, _fromPosition, _toPosition, _rotateTowards))

private:
    Ref<SceneObject> _projectile; // the moving part
    Ref<SceneObject> _fromPosition, _toPosition;
    bool _rotateTowards = false;

    Ref<SceneObject> _spawnPosition;
    Ref<TargetView> _target;
    int _index = 0;
    bool _hasSentDamage = false;
};

/// A projectile with a flight of its own for each target position. Other indices keep the timeline that it has.
class VariedProjectile : public ProjectileEffect {
public:
    void Setup(const Ref<SceneObject>& spawnPosition, const SceneObject& targetPosition, const Ref<TargetView>& target,
               int index) override;
    BOOST_DESCRIBE_CLASS(VariedProjectile, (ProjectileEffect), (), (), (_timelinePlayer, _variations))

private:
    Ref<TimelinePlayer> _timelinePlayer;
    std::vector<std::shared_ptr<const Timeline>> _variations;
};

} // namespace Korvane::Client
