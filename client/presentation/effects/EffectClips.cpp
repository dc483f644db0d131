/*
 * Applies the animated values of effect clips to materials, transforms and particle systems. Each
 * asset hands its object to the behaviour's copy in `Prepare`, and `Updated` writes the current
 * values to it in every frame. Nothing is restored at the end, so the last values written remain.
 */
#include "client/presentation/effects/EffectClips.h"
#include "client/presentation/materials/MaterialProperties.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/stage/ParticleSystem.h"

namespace Korvane::Client {

void EffectMaterialAsset::Prepare(EffectMaterialBehaviour& copy, const ClipContext& context) const {
    copy._renderer = context.Resolve(renderer);
}

void EffectMaterialBehaviour::Updated(double, double) {
    if (!_renderer) return;
    auto& floats = _renderer->material().floats;
    floats["_Fade"] = Fade;
    floats["_Timing"] = Timing;
    floats["_Shift"] = Shift;
}

void EffectTransformationAsset::Prepare(EffectTransformationBehaviour& copy, const ClipContext& context) const {
    copy._target = context.Resolve(target);
}

void EffectTransformationBehaviour::Updated(double, double) {
    if (!_target) return;
    // The flag and the transform are written together in each frame, so other changes to them
    // don't last during the clip.
    _target->SetActive(Active);
    _target->SetLocalPosition(Position);
    _target->angles = Rotation;
    _target->scale = Scale;
}

void MaterialPropertiesAsset::Prepare(MaterialPropertiesBehaviour& copy, const ClipContext& context) const {
    copy._materialProperties = context.Resolve(MaterialProperties);
}

void MaterialPropertiesBehaviour::Updated(double, double) {
    if (_materialProperties) _materialProperties->SetValue(value);
}

void LightControlBehaviour::Updated(double time, double) {
    // The bound object itself must have a particle system; having one only in its children isn't
    // enough.
    if (!_bound || !_bound->Get<ParticleSystem>()) return;
    // Seeking to the clip's time, instead of letting the particles run on, keeps them in step when
    // the timeline jumps or goes back.
    for (const auto& particles : _bound->GetAllInChildren<ParticleSystem>(true)) particles->Seek(time, 0);
}

} // namespace Korvane::Client
