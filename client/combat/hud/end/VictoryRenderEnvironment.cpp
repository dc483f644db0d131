/*
 * Places the winning heroes on a row of positions and renders them to a texture through its own
 * camera. `SetCharacters` does the whole setup: it moves the heroes, starts their victory
 * animation, swaps shaders, starts the staggered pop-up and centres the camera.
 */
#include "client/combat/hud/end/VictoryRenderEnvironment.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "engine/animation/tween/Tween.h"
#include "engine/render/renderers/Renderer.h"

namespace Korvane::Client {

static constexpr double HeroAppearSeconds = 0.25, HeroAppearStagger = 0.15;

std::shared_ptr<RenderTexture> VictoryRenderEnvironment::GetTexture(int width, int height) const {
    return _camera->CreateRenderTexture(width, height);
}

void VictoryRenderEnvironment::SetCharacters(std::span<CharacterPresentation* const> characters) const {
    // Five heroes on three positions give 3, so neither list is read past its end.
    const int count = std::min(characters.size(), _positions.size());
    for (int index = 0; index < count; ++index) {
        auto& hero = *characters[index];
        hero.Show(true);
        hero.HideHealthBar();
        hero.DisableStealth();
        hero.SetParent(_positions[index]);
        // Zeroed after `SetParent`, so that the hero stands at its new parent's origin.
        hero.Transform().position = hero.Transform().angles = vec3(0);
        hero.PlayVictoryAnimation();
        SetHighQualityShader(hero.Transform());
        AnimateAppearance(index);
    }
    // The middle of the occupied positions. With positions at -2, 0 and 2 and two heroes, x
    // becomes (-2 + 0) / 2 = -1.
    if (count > 0) _camera->object().position.x = (_positions[0]->position.x + _positions[count - 1]->position.x) / 2;
}

void VictoryRenderEnvironment::SetHighQualityShader(const SceneObject& hero) const {
    for (const auto& renderer : hero.GetAllInChildren<Renderer>())
        if (!renderer->materials.empty() && renderer->materials[0]->shader == _shaderToReplace)
            renderer->material().shader = _shaderToReplaceWith;
}

void VictoryRenderEnvironment::AnimateAppearance(int index) const {
    auto& position = *_positions.at(index);
    // The exchange hands the configured scale to the tween as its target and sets the position to
    // zero at once, so the hero stays invisible during its delay. The third hero starts at 0.3
    // seconds.
    Tween::To(position, &Transform::scale, std::exchange(position.scale, vec3(0)), HeroAppearSeconds,
              {.ease = Ease::OutBack, .delay = index * HeroAppearStagger});
}

} // namespace Korvane::Client
