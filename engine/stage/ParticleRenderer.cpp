#include "engine/stage/ParticleRenderer.h"
#include "engine/stage/ParticleSystem.h"
#include <bit>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>

namespace Engine {

/// They face who looks at them, whichever way their object is turned.
static void DrawParticles(Painter& painter, const SceneObject& object, const mat4& toWorld,
                          const std::shared_ptr<const Sprite>& sprite, const Color& tint, bool flipped) {
    const auto system = object.Get<ParticleSystem>();
    if (!system || !sprite) return;
    const float scale = glm::length(vec3(toWorld[1])) * painter.view.scale;
    for (const auto& [position, size, angle, color] : system->Particles()) {
        const vec3 at = painter.view.Project(toWorld * vec4(position, 1));
        if (at.z <= 0 || size <= 0) continue;
        const float pixels = size * scale / at.z;
        // All sizes share a few pictures.
        const Seen rest{vec2(std::bit_ceil(unsigned(system->size.y * scale / at.z) + 1)), painter.unit};
        Shown shown;
        auto toScreen = glm::translate(mat4(1), vec3(vec2(at), 0));
        toScreen = glm::rotate(toScreen, glm::radians(angle), vec3(0, 0, 1));
        toScreen = glm::scale(toScreen, {flipped ? -pixels : pixels, pixels, 1});
        painter.Draw(sprite, shown, rest, toScreen, {vec2(-0.5f), vec2(1)}, {.tint = color * tint});
    }
}

void ParticleRenderer::Draw(Painter& painter) {
    DrawParticles(painter, object(), object().Placed().toWorld, sprite, light(), flipX);
}

void ParticleGraphic::Draw(Painter& painter, const Placement& at) {
    DrawParticles(painter, object(), at.toWorld, sprite, color, false);
}

} // namespace Engine
