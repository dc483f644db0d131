/*
 * Places a character's model from the animated values of a clip, computing the position afresh in
 * each frame from locators or targets. The landing and sweep clips move the parent of the
 * character root in world space, while the move clip shifts the animator's object in the
 * character's local space. The sweep also publishes damage and camera shake messages, and its
 * `_currentTarget` keeps a hit from repeating.
 */
#include "client/presentation/character/MovementClips.h"
#include "client/presentation/cameras/CameraMessages.h"
#include "client/presentation/character/AbilityTargets.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "engine/animation/animator/Animator.h"
#include "engine/math/Vectors.h"

namespace Korvane::Client {

void LandingSkillBehaviour::Apply(CharacterView& view) {
    const vec3 start = view.Locators().LandingSkillStartLocator->object().WorldPosition();
    const vec3 target = view.Locators().TargetLocator->object().WorldPosition();
    // Each half of the range is stretched to a full blend: 0.25 is halfway from start to target,
    // and 0.75 is halfway from the target to home.
    const vec3 position = _movement < 0.5f
                              ? Lerp(start, target, _movement * 2)
                              : Lerp(target, view.object().WorldPosition(), InverseLerp(0.5f, 1, _movement));
    view.CharacterRoot().parent()->SetWorldPosition(position + _additionalMovement);
}

void MoveToOtherCharacterAsset::Prepare(MoveToOtherCharacterBehaviour& copy, const ClipContext& context) const {
    CharacterClipAssetOf::Prepare(copy, context);
    copy._distanceToTarget = DistanceToTarget;
    copy._useRotation = UseRotation;
    copy._reverse = Reverse;
}

void MoveToOtherCharacterBehaviour::Apply(CharacterView& view) {
    auto& model = view.Animator().object();
    // In the character's local space home is the zero vector, so the blend below can start from
    // it.
    const vec3 target = view.object().ToLocal(view.Locators().TargetLocator->object().WorldPosition());
    const vec3 direction = Normalized(target);
    // A zero direction means that the target is at home, which leaves nothing to move along or
    // look at.
    if (direction == vec3(0)) return model.SetLocalPosition(vec3(0));
    // With the target 5 away and a distance of 1, `value` 1 puts the model at 4 and 0.5 puts it at
    // 2.
    model.SetLocalPosition(Lerp(vec3(0), target - direction * _distanceToTarget, value));
    if (!_useRotation) return;
    // Reversing turns both ends of the blend by half a turn: the base yaw here and the look
    // direction below.
    const quat base = FromAngles({0, _reverse ? 180 : 0, 0});
    model.SetRotation(Slerp(base, LookRotation(_reverse ? direction : -direction), rotate));
}

void SweepByMultipleCharactersBehaviour::Apply(CharacterView& view) {
    constexpr float LastHitFrom = 0.95f; // the last target is hit just before it is reached
    const auto targets = GetAbilityTargets(view.object());
    // Also keeps `size() - 1` below from wrapping around.
    if (targets.empty()) return;
    // With four targets, 0.5 gives 1.5: halfway between targets 1 and 2. A single target gives 0
    // for both indices.
    const float along = Clamp01(_moveOverTargets) * float(targets.size() - 1);
    const int behind = int(std::floor(along)), ahead = int(std::ceil(along));
    // Normally a target is hit once it is reached. With four targets, 0.95 gives 2.85, and
    // rounding up hits target 3 early. This runs before the check for absent targets, so a gap in
    // the path stops the movement but not the hits.
    TriggerDamage(_moveOverTargets < LastHitFrom ? behind : ahead);
    if (!targets[behind] || !targets[ahead]) return;
    const vec3 onPath = Lerp(targets[behind]->object().WorldPosition(), targets[ahead]->object().WorldPosition(),
                             along - float(behind));
    view.CharacterRoot().parent()->SetWorldPosition(Lerp(view.object().WorldPosition(), onPath, _approachTargets));
}

void SweepByMultipleCharactersBehaviour::TriggerDamage(int index) {
    // `Apply` passes the same index for many frames; only a higher one gets through. An index seen
    // while no damage is dealt isn't recorded, so it can still be hit later.
    if (!_dealingDamage || _currentTarget >= index) return;
    _currentTarget = index;
    PublishFromAnimation(TriggerDamageOnTargetMessage(index));
    if (_cameraShakeStrength > 0)
        PublishFromAnimation(TriggerCameraShakeMessage(_cameraShakeStrength, _cameraShakeDuration));
}

} // namespace Korvane::Client
