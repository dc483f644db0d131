/*
 * Recolours the parts of a spawned effect, which it collects once and keeps, and clears a reused
 * trail.
 */
#include "client/presentation/effects/InstantiatableEffect.h"
#include "engine/render/renderers/LineRenderer.h"

namespace Korvane::Client {

void InstantiatableEffect::SetColor(CharacterColor characterColor) {
    FindAndSetupEffects();
    for (const auto& effect : *_recolorableEffects) effect->SetColor(characterColor);
}

void InstantiatableEffect::FindAndSetupEffects() {
    // An empty list counts as gathered too, so the search runs once.
    if (!_recolorableEffects) _recolorableEffects = SetUpRecolorableEffects(object());
}

void TrailRendererClear::LateUpdated() {
    if (!std::exchange(_cleared, true)) _trailRenderer->Clear();
}

} // namespace Korvane::Client
