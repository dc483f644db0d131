#include "engine/stage/VirtualCamera.h"
#include "engine/animation/Ease.h"
#include "engine/animation/tween/Interpolator.h"
#include "engine/frame/RunningComponents.h"

namespace Engine {

void VirtualCamera::Enabled() { RunningComponents<VirtualCamera>::Add(*this); }
void VirtualCamera::Disabled() { RunningComponents<VirtualCamera>::Remove(*this); }
void CameraBrain::Enabled() { RunningComponents<CameraBrain>::Add(*this); }
void CameraBrain::Disabled() { RunningComponents<CameraBrain>::Remove(*this); }

void CameraBrain::AdvanceAll(World& world) {
    Ref<VirtualCamera> best;
    RunningComponents<VirtualCamera>::ForEach([&](VirtualCamera& camera) {
        if (!best || camera.priority >= best->priority) best = camera;
    });
    RunningComponents<CameraBrain>::ForEach(
        [&](CameraBrain& brain) { brain.Follow(brain._override ? brain._override : best, world.time); });
}

void CameraBrain::Follow(const Ref<VirtualCamera>& chosen, double now) {
    const auto camera = object().Get<Camera>();
    if (!camera || (!chosen && !_displaced)) return;
    if (!_displaced) _homePose = {object().position, object().angles, camera->lens};
    const bool targetChanged = !_displaced || chosen != _live || _returning == bool(chosen);
    const Pose current{object().WorldPosition(), object().WorldRotation(), camera->lens};
    _live = chosen;
    _returning = !chosen;
    _displaced = true;
    const auto target = TargetPose();
    if (targetChanged) {
        const bool atTarget = glm::distance(current.position, target.position) < 1e-3f &&
                              std::abs(glm::dot(current.rotation, target.rotation)) > 1 - 1e-6f;
        _from = current;
        _start = atTarget ? now - blendTime : now;
    }
    const bool arrived = now >= _start + blendTime;
    const float progress = arrived ? 1 : Easing(Ease::InOutSine).At(float((now - _start) / blendTime));
    object().SetWorldPosition(Blend(_from.position, target.position, progress));
    object().SetWorldRotation(Blend(_from.rotation, target.rotation, progress));
    camera->lens = {Blend(_from.lens.fieldOfView, target.lens.fieldOfView, progress),
                    Blend(_from.lens.nearPlane, target.lens.nearPlane, progress),
                    Blend(_from.lens.farPlane, target.lens.farPlane, progress)};
    _displaced = !(_returning && arrived);
}

/// Side effect: without a live camera, it resets the real camera to its home pose.
CameraBrain::Pose CameraBrain::TargetPose() const {
    if (!_live) {
        object().position = _homePose.position;
        object().angles = _homePose.angles;
        return {object().WorldPosition(), object().WorldRotation(), _homePose.lens};
    }
    const auto& live = _live->object();
    const vec3 position = live.WorldPosition();
    return {position, _live->lookAt ? LookRotation(_live->lookAt->WorldPosition() - position) : live.WorldRotation(),
            _live->lens};
}

std::unique_ptr<ClipBehaviour> VirtualCameraClip::Make(const ClipContext& context) const {
    struct Shot : ClipBehaviour {
        Ref<CameraBrain> brain;
        Ref<VirtualCamera> camera;
        void Started() override {
            if (brain) brain->SetOverride(camera);
        }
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
