/*
 * Maps a character colour to a gradient or a plain colour and applies it to renderers and lights.
 * SetUpRecolorableEffects finds the parts and runs Setup on each, so that they have looked up
 * their renderer or light before SetColor needs it.
 */
#include "client/presentation/fighter_effects/RecolorableEffect.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/stage/Light.h"

namespace Korvane::Client {

const std::shared_ptr<const Texture>& GradientMapSelectorData::GetGradientTextureByColor(CharacterColor color) const {
    if (!HasColor(color)) return UncoloredGradient;
    // The order must follow the values of CharacterColor from Red on, not the order of the fields:
    // Red gives index 0. Pointers are used because the result refers to a member, and copies in
    // this array would be gone on return.
    const std::array gradients{&RedGradient, &BlueGradient, &GreenGradient, &PurpleGradient, &YellowGradient};
    return *gradients.at(int(color) - int(CharacterColor::Red));
}

Color EffectColorSelectorData::GetColorByCombatantColor(CharacterColor color) const {
    if (!HasColor(color)) return Uncolored;
    return std::array{Red, Blue, Green, Purple, Yellow}.at(int(color) - int(CharacterColor::Red));
}

std::vector<Ref<RecolorableEffect>> SetUpRecolorableEffects(const SceneObject& root) {
    auto effects = root.GetAllInChildren<RecolorableEffect>(true);
    for (const auto& effect : effects) effect->Setup();
    return effects;
}

void RecolorEffectByGradientMap::Setup() {
    if (!_renderer) _renderer = object().Get<Renderer>();
}

void RecolorEffectByGradientMap::SetColor(CharacterColor color) {
    if (_renderer) _renderer->material().textures["_Gradient"] = _gradientData->GetGradientTextureByColor(color);
}

void RecolorEffectLight::Setup() { _light = object().Get<Light>(); }
void RecolorEffectLight::SetColor(CharacterColor color) { _light->color = _colorData->GetColorByCombatantColor(color); }

} // namespace Korvane::Client
