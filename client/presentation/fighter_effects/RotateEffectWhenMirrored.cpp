/*
 * Turns an effect half a turn about the y axis, flips its particles' sprite, or does both, as
 * configured.
 */
#include "client/presentation/fighter_effects/RotateEffectWhenMirrored.h"
#include "engine/stage/ParticleRenderer.h"

namespace Korvane::Client {

void RotateEffectWhenMirrored::Rotate() const {
    if (_rotationMethod == RotationMethod::Rotate180AlongY) object().Rotate({0, 1, 0}, 180);
    if (const auto renderer = object().Get<ParticleRenderer>(); renderer && _flipX) renderer->flipX = true;
}

} // namespace Korvane::Client
