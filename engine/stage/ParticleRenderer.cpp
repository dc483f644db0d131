#include "engine/stage/ParticleRenderer.h"
#include "engine/stage/ParticleSystem.h"
#include <bit>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>

namespace Engine {

/// Particles always face the camera, whatever their object's rotation.
static void DrawParticles(Painter& painter, const SceneObject& object, const mat4& toWorld,
                          const std::shared_ptr<const Sprite>& sprite, const Color& tint, bool flipped) {
    const auto system = object.Get<ParticleSystem>();
    if (!system || !sprite) return;
    const float scale = glm::length(vec3(toWorld[1])) * painter.view.scale;
    for (const auto& [position, size, angle, color, velocity, age, lifetime, id] : system->Particles()) {
        const vec3 projected = painter.view.Project(toWorld * vec4(position, 1));
        if (projected.z <= 0 || size <= 0) continue;
        const float pixels = size * scale / projected.z;
        // Rounded up to a power of two, so that all particles share a few rasters.
        const RasterSize baseSize{vec2(std::bit_ceil(unsigned(system->size.y * scale / projected.z) + 1)),
                                  painter.unit};
        RasterState state;
        auto toScreen = glm::translate(mat4(1), vec3(vec2(projected), 0));
        toScreen = glm::rotate(toScreen, glm::radians(angle), vec3(0, 0, 1));
        toScreen = glm::scale(toScreen, {flipped ? -pixels : pixels, pixels, 1});
        painter.Draw(sprite, state, baseSize, toScreen, {vec2(-0.5f), vec2(1)}, {.color = color * tint});
    }
}

void ParticleRenderer::Draw(Painter& painter) {
    DrawParticles(painter, object(), object().WorldPlacement().toWorld, sprite, ambientColor(), flipX);
}

void ParticleGraphic::Draw(Painter& painter, const Placement& placement) {
    DrawParticles(painter, object(), placement.toWorld, sprite, color, false);
}

} // namespace Engine
