/*
 * Flies a projectile between two marker objects and reports its hit. Setup stores the ends and
 * places the markers; UpdateLerping then refreshes those that snap and puts the moving part
 * between them. UpdateDamage works apart from the movement.
 */
#include "client/presentation/effects/ProjectileEffect.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "engine/math/Vectors.h"

namespace Korvane::Client {

void ProjectileEffect::Setup(const Ref<SceneObject>& spawnPosition, const SceneObject& targetPosition,
                             const Ref<TargetView>& target, int index) {
    _spawnPosition = spawnPosition;
    _target = target;
    _index = index;
    // Without a spawn position the flight starts at the effect itself.
    _fromPosition->SetWorldPosition((spawnPosition ? *spawnPosition : object()).WorldPosition());
    _toPosition->SetWorldPosition(targetPosition.WorldPosition());
}

void ProjectileEffect::UpdateLerping(float lerp, vec3 extraOffset, bool snapFrom, bool snapTo) const {
    if (snapFrom && _spawnPosition) _fromPosition->SetWorldPosition(_spawnPosition->WorldPosition());
    // Snapping goes to the hit position, which replaces the point that Setup was given.
    if (snapTo && _target) _toPosition->SetWorldPosition(_target->ParticleHitPosition().WorldPosition());
    const vec3 from = _fromPosition->WorldPosition(), to = _toPosition->WorldPosition();
    // From 0 to 10 with a lerp of 1.2, the part is at 12 before the offset.
    _projectile->SetWorldPosition(LerpUnclamped(from, to, lerp) + extraOffset);
    // Ends that coincide give no direction to face, so the rotation stays.
    if (const vec3 direction = Normalized(to - from); _rotateTowards && direction != vec3(0))
        _projectile->SetWorldRotation(LookRotation(direction));
}

void ProjectileEffect::UpdateDamage(bool triggerDamage) {
    // The exchange stores the new flag in any case, so after false the sequence true, true, false,
    // true publishes twice.
    if (!std::exchange(_hasSentDamage, triggerDamage) && triggerDamage)
        PublishFromAnimation(TriggerDamageOnTargetMessage(_index));
}

void VariedProjectile::Setup(const Ref<SceneObject>& spawnPosition, const SceneObject& targetPosition,
                             const Ref<TargetView>& target, int index) {
    if (index >= 0 && index < std::ssize(_variations)) _timelinePlayer->timeline = _variations[index];
    ProjectileEffect::Setup(spawnPosition, targetPosition, target, index);
}

} // namespace Korvane::Client
