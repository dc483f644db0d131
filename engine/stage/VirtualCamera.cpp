#include "engine/stage/VirtualCamera.h"
#include "engine/animation/Ease.h"
#include "engine/animation/Move.h"
#include "engine/frame/Running.h"

namespace Engine {

void VirtualCamera::Enabled() { Running<VirtualCamera>::Add(*this); }
void VirtualCamera::Disabled() { Running<VirtualCamera>::Remove(*this); }
void CameraBrain::Enabled() { Running<CameraBrain>::Add(*this); }
void CameraBrain::Disabled() { Running<CameraBrain>::Remove(*this); }

void CameraBrain::AdvanceAll(World& world) {
    Ref<VirtualCamera> best;
    Running<VirtualCamera>::ForEach([&](VirtualCamera& camera) {
        if (!best || camera.priority >= best->priority) best = camera;
    });
    Running<CameraBrain>::ForEach(
        [&](CameraBrain& brain) { brain.Follow(brain._held ? brain._held : best, world.time); });
}

void CameraBrain::Follow(const Ref<VirtualCamera>& chosen, double now) {
    const auto camera = object().Get<Camera>();
    if (!camera || (!chosen && !_away)) return;
    if (!_away) _own = {object().position, object().angles, camera->lens};
    const bool changes = !_away || chosen != _live || _returns == bool(chosen);
    const View here{object().WorldPosition(), object().WorldRotation(), camera->lens};
    _live = chosen;
    _returns = !chosen;
    _away = true;
    const auto target = Target();
    if (changes) {
        const bool there = glm::distance(here.position, target.position) < 1e-3f &&
                           std::abs(glm::dot(here.rotation, target.rotation)) > 1 - 1e-6f;
        _from = here;
        _start = there ? now - blendTime : now;
    }
    const bool arrived = now >= _start + blendTime;
    const float share = arrived ? 1 : Easing(Ease::InOutSine).At(float((now - _start) / blendTime));
    object().SetWorldPosition(Blend(_from.position, target.position, share));
    object().SetWorldRotation(Blend(_from.rotation, target.rotation, share));
    camera->lens = {Blend(_from.lens.fieldOfView, target.lens.fieldOfView, share),
                    Blend(_from.lens.nearPlane, target.lens.nearPlane, share),
                    Blend(_from.lens.farPlane, target.lens.farPlane, share)};
    _away = !(_returns && arrived);
}

/// Leaves the real camera in its own place when that is the target.
CameraBrain::View CameraBrain::Target() const {
    if (!_live) {
        object().position = _own.position;
        object().angles = _own.angles;
        return {object().WorldPosition(), object().WorldRotation(), _own.lens};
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
            if (brain) brain->Hold(camera);
        }
        void Left() override {
            if (brain) brain->Hold({});
        }
    };
    auto shot = std::make_unique<Shot>();
    shot->brain = context.bound->Get<CameraBrain>();
    shot->camera = context.Resolve(camera);
    return shot;
}

} // namespace Engine
