/*
 * Draws each live particle of the ParticleSystem on the same object as a sprite that faces the
 * camera, in the scene or on a canvas. The two Draw methods only supply the transform and the
 * appearance, and share DrawParticles. Without a system nothing is drawn.
 */
#include "engine/stage/ParticleRenderer.h"
#include "engine/render/Painter.h"
#include "engine/stage/ParticleSystem.h"
#include <bit>
#include <glm/geometric.hpp>

namespace Engine {

/// Particles always face the camera, whatever their object's rotation.
static void DrawParticles(Painter& painter, const SceneObject& object, const mat4& toWorld,
                          const std::shared_ptr<const Texture>& sprite, Appearance appearance, bool flipped) {
    const auto system = object.Get<ParticleSystem>();
    if (!system) return;
    const auto& view = painter.view();
    // The length of the transformed y axis stands for the scale in both directions of the sprite.
    const float scale = glm::length(vec3(toWorld[1]));
    const Color tint = appearance.color;
    for (const auto& particle : system->Particles()) {
        const vec3 center = toWorld * vec4(particle.position, 1);
        const float distance = view.Project(center).z;
        if (distance <= 0 || particle.size <= 0) continue;
        // Rounded up to a power of two, so that all particles share a few rasters.
        const float pixels = std::min(system->size.y * scale * view.scale / distance, 4096.f);
        // Based on the system's maximum size, not on the particle's own: 100 pixels give 128, and
        // exactly 64 give 128 too because of the + 1.
        const RasterSize rasterSize{vec2(std::bit_ceil(unsigned(pixels) + 1)), painter.state.unit};
        const float angle = glm::radians(particle.angle);
        const vec2 axis = vec2(std::cos(angle), std::sin(angle)) * particle.size * scale;
        // The view's axes, turned by the particle's angle. A flip negates only the horizontal one,
        // and the corner is computed from the result, so the particle stays centered.
        const vec3 right = (view.right * axis.x + view.up * axis.y) * (flipped ? -1.f : 1.f);
        const vec3 up = view.up * axis.x - view.right * axis.y;
        appearance.color = particle.color * tint;
        painter.Draw(sprite, nullptr, rasterSize, {center - (right + up) / 2.f, right, up}, appearance);
    }
}

void ParticleRenderer::Draw(Painter& painter, const mat4& toWorld) {
    auto look = appearance();
    look.fog = false;
    DrawParticles(painter, object(), toWorld, sprite, look, flipX);
}

void ParticleGraphic::Draw(Painter& painter, const Placement& placement) {
    DrawParticles(painter, object(), placement.toWorld, sprite, appearance(), false);
}

} // namespace Engine
