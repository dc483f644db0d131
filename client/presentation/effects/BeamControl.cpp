/*
 * Stretches a beam between two animated points on the line from its source to the ability's first
 * target. `Prepare` picks that target once, while `Updated` reads the positions in each frame, so
 * the beam follows both ends.
 */
#include "client/presentation/effects/BeamControl.h"
#include "client/presentation/character/AbilityTargets.h"
#include "engine/math/Vectors.h"

namespace Korvane::Client {

void BeamControlAsset::Prepare(BeamControlBehaviour& copy, const ClipContext& context) const {
    copy._beam = context.Resolve(beam);
    copy._beamSource = context.Resolve(beamSource);
    copy._beamEnd = context.Resolve(beamEndObject);
    if (const auto targets = GetAbilityTargets(context.owner); !targets.empty()) copy._target = targets.front();
}

void BeamControlBehaviour::Updated(double, double) {
    if (!_beam || !_beamSource || !_target) return;
    const vec3 source = _beamSource->WorldPosition(), hit = _target->ParticleHitPosition().WorldPosition();
    // Over a length of 10, a back of 0.3 and a front of 0.8 draw the beam from 3 to 8.
    const vec3 front = Lerp(source, hit, lerpFront), back = Lerp(source, hit, lerpBack);
    _beam->points = {_beam->object().ToLocal(back), _beam->object().ToLocal(front)};
    if (!_beamEnd) return;
    _beamEnd->SetWorldPosition(front);
    // When both points coincide there is no direction to look in, so the last rotation stays.
    if (Normalized(back - front) != vec3(0)) _beamEnd->LookAt(back);
}

} // namespace Korvane::Client
