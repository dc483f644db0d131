/*
 * Measures a view from its billboards and turns its particle systems for the mirrored side.
 */
#include "client/presentation/fighters/TargetView.h"
#include "client/presentation/fighter_effects/RotateEffectWhenMirrored.h"
#include "engine/render/renderers/SpriteRenderers.h"
#include "engine/stage/ParticleSystem.h"
#include <glm/trigonometric.hpp>

namespace Korvane::Client {

void CharacterViewData::AutoSetup(const SceneObject& owner) {
    const auto billboards = owner.GetAllInChildren<Billboard>(true);
    // One dimension at 0 or below is enough to have all three set anew.
    if ((Radius > 0 && Height > 0 && NormalizedSize > 0) || billboards.empty()) return;
    const auto area = [](const Ref<Billboard>& billboard) { return billboard->size.x * billboard->size.y; };
    // The largest area counts: a billboard of 2 by 3 gives a radius of 1 and a height of 3.
    const vec2 size = std::ranges::max(billboards, {}, area)->size;
    SetValues(size.x / 2, size.y);
    NormalizedSize = 1;
}

void TargetView::FlipParticleSystems() const {
    for (const auto& particles : object().GetAllInChildren<ParticleSystem>(true)) {
        auto& effect = particles->object();
        // An effect with this component handles its own turn. For the others, an x of 0 is skipped
        // because the angle divides by it.
        if (const auto custom = effect.Get<RotateEffectWhenMirrored>())
            custom->Rotate();
        else if (const vec3 forward = effect.Forward(); forward.x != 0)
            effect.Rotate({0, 1, 0}, -2 * glm::degrees(std::atan(forward.z / forward.x)));
    }
}

} // namespace Korvane::Client
