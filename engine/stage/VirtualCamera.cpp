/*
 * Moves real cameras to the poses of virtual ones, blends between them and adds offsets on top.
 * AdvanceAll picks the virtual camera with the highest priority; for each brain it then restores
 * the pose from before the last override and offsets, lets Follow blend from there, and applies
 * the override and offsets anew. Without the restore, offsets would add up from frame to frame and
 * leak into the start of new blends. Timeline clips only set the override, which the next
 * AdvanceAll uses.
 */
#include "engine/stage/VirtualCamera.h"
#include "engine/animation/Ease.h"
#include "engine/animation/tween/Interpolator.h"
#include "engine/frame/RunningComponents.h"
#include <glm/gtc/quaternion.hpp>

namespace Engine {

void VirtualCamera::Enabled() { RunningComponents<VirtualCamera>::Add(*this); }
void VirtualCamera::Disabled() { RunningComponents<VirtualCamera>::Remove(*this); }
void CameraOffset::Enabled() { RunningComponents<CameraOffset>::Add(*this); }
void CameraOffset::Disabled() { RunningComponents<CameraOffset>::Remove(*this); }
void CameraBrain::Enabled() { RunningComponents<CameraBrain>::Add(*this); }
void CameraBrain::Disabled() { RunningComponents<CameraBrain>::Remove(*this); }

void CameraBrain::AdvanceAll(World& world) {
    Ref<VirtualCamera> best;
    RunningComponents<VirtualCamera>::ForEach([&](VirtualCamera& camera) {
        // With >=, the later visited of two equal priorities wins.
        if (!best || camera.priority >= best->priority) best = camera;
    });
    RunningComponents<CameraBrain>::ForEach([&](CameraBrain& brain) {
        // The pose methods below use the Camera without a check.
        if (!brain.object().Get<Camera>()) return;
        if (const auto pose = std::exchange(brain._unmodifiedPose, std::nullopt)) brain.SetPose(*pose);
        brain.Follow(best, world.time);
        brain.ApplyOverrideAndOffsets();
    });
}

void CameraBrain::SetOverride(const Ref<VirtualCamera>& camera, float weight) {
    _override = camera;
    _overrideWeight = weight;
}

void CameraBrain::ApplyOverrideAndOffsets() {
    vec3 offset(0), angles(0);
    RunningComponents<CameraOffset>::ForEach([&](const CameraOffset& each) {
        offset += each.object().position;
        angles += each.object().angles;
    });
    if (!_override && offset == vec3(0) && angles == vec3(0)) return;
    _unmodifiedPose = CurrentPose();
    auto pose = _override ? BlendPoses(*_unmodifiedPose, PoseOf(*_override), _overrideWeight) : *_unmodifiedPose;
    // Uses the rotation before the angles change it: for a camera turned 90 degrees about y, an
    // offset along z moves it along world x.
    pose.position += pose.rotation * offset;
    pose.rotation *= FromAngles(angles);
    SetPose(pose);
}

void CameraBrain::Follow(const Ref<VirtualCamera>& chosen, double now) {
    const auto camera = object().Get<Camera>();
    if (!chosen && !_displaced) return;
    // Taken only while the brain is at rest, so a change of target in the middle of a blend does
    // not overwrite the home pose.
    if (!_displaced) _homePose = {object().position, object().angles, camera->lens};
    // The last test is true when the brain must leave for home, and when it is called back after
    // it has left.
    const bool targetChanged = !_displaced || chosen != _live || _returning == bool(chosen);
    const Pose current = CurrentPose();
    _live = chosen;
    _returning = !chosen;
    _displaced = true;
    const auto target = TargetPose();
    if (targetChanged) {
        const bool atTarget = glm::distance(current.position, target.position) < 1e-3f &&
                              std::abs(glm::dot(current.rotation, target.rotation)) > 1 - 1e-6f;
        _from = current;
        // A camera that is already at the target gets a blend dated back to its end, which makes a
        // cut. The dot product above is taken as absolute because q and -q are the same rotation.
        _start = atTarget ? now - blendTime : now;
    }
    // Tested before the division, so a blend time of 0 arrives at once. A blend of 2 seconds begun
    // at 10 is halfway at 11.
    const bool arrived = now >= _start + blendTime;
    const float progress = arrived ? 1 : Easing(Ease::InOutSine).At(float((now - _start) / blendTime));
    SetPose(BlendPoses(_from, target, progress));
    // Once home, Follow leaves the camera alone until a virtual camera is chosen again, and then
    // takes a new home pose.
    _displaced = !(_returning && arrived);
}

CameraBrain::Pose CameraBrain::TargetPose() const {
    if (_live) return PoseOf(*_live);
    Transform home = object(); // its parent may have moved since
    home.position = _homePose.position;
    home.angles = _homePose.angles;
    return {home.WorldPosition(), home.WorldRotation(), _homePose.lens};
}

CameraBrain::Pose CameraBrain::PoseOf(const VirtualCamera& camera) {
    const vec3 position = camera.object().WorldPosition();
    const quat rotation =
        camera.lookAt ? LookRotation(camera.lookAt->WorldPosition() - position) : camera.object().WorldRotation();
    return {position, rotation, camera.lens};
}

CameraBrain::Pose CameraBrain::CurrentPose() const {
    return {object().WorldPosition(), object().WorldRotation(), object().Get<Camera>()->lens};
}

void CameraBrain::SetPose(const Pose& pose) const {
    object().SetWorldPosition(pose.position);
    object().SetWorldRotation(pose.rotation);
    object().Get<Camera>()->lens = pose.lens;
}

CameraBrain::Pose CameraBrain::BlendPoses(const Pose& from, const Pose& to, float progress) {
    return {Blend(from.position, to.position, progress),
            Blend(from.rotation, to.rotation, progress),
            {Blend(from.lens.fieldOfView, to.lens.fieldOfView, progress),
             Blend(from.lens.nearPlane, to.lens.nearPlane, progress),
             Blend(from.lens.farPlane, to.lens.farPlane, progress),
             Blend(from.lens.referenceHeight, to.lens.referenceHeight, progress)}};
}

std::unique_ptr<ClipBehaviour> VirtualCameraClip::Make(const ClipContext& context) const {
    struct Shot : ClipBehaviour {
        Ref<CameraBrain> brain;
        Ref<VirtualCamera> camera;
        void Updated(double, double) override {
            // Sent at each update, since the brain keeps only the weight it was last given.
            if (brain) brain->SetOverride(camera, weight);
        }
        // The override stays until it is cleared, so the end of the clip must remove it to give
        // the camera back to the priorities.
        void Exited() override {
            if (brain) brain->SetOverride({});
        }
    };
    auto shot = std::make_unique<Shot>();
    shot->brain = context.bound->Get<CameraBrain>();
    shot->camera = context.Resolve(camera);
    return shot;
}

} // namespace Engine
