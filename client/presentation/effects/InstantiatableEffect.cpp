#include "client/presentation/effects/InstantiatableEffect.h"
#include "engine/render/renderers/LineRenderer.h"

namespace Korvane::Client {

void InstantiatableEffect::SetColor(CharacterColor characterColor) {
    FindAndSetupEffects();
    for (const auto& effect : *_recolorableEffects) effect->SetColor(characterColor);
}

void InstantiatableEffect::FindAndSetupEffects() {
    if (_recolorableEffects) return;
    _recolorableEffects = object().GetAllInChildren<RecolorableEffect>(true);
    for (const auto& effect : *_recolorableEffects) effect->Setup();
}

void TrailRendererClear::LateUpdated() {
    if (!std::exchange(_cleared, true)) _trailRenderer->Clear();
}

} // namespace Korvane::Client
