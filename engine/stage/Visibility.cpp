#include "engine/stage/Visibility.h"
#include "engine/frame/RunningComponents.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/stage/Camera.h"
#include <glm/gtc/quaternion.hpp>

namespace Engine {

/// Tests the sphere around the bounds against the camera's frustum.
static bool IsInView(const Camera& camera, const Renderer::Bounds& bounds) {
    const auto& transform = camera.object();
    const vec3 center = glm::conjugate(transform.WorldRotation()) * (bounds.center - transform.WorldPosition());
    const float radius = glm::length(bounds.size) / 2;
    if (center.z + radius < camera.lens.nearPlane || center.z - radius > camera.lens.farPlane) return false;
    const vec2 slope = vec2(camera.aspect(), 1) * std::tan(glm::radians(camera.lens.fieldOfView) / 2);
    const vec2 outside = (glm::abs(vec2(center)) - slope * center.z) / glm::sqrt(slope * slope + 1.f);
    return outside.x <= radius && outside.y <= radius;
}

Visibility& Visibility::Of(Renderer& renderer) {
    for (const auto& existing : renderer.object().GetAll<Visibility>())
        if (existing->_renderer.get() == &renderer) return *existing;
    return renderer.object().Add<Visibility>([&](Visibility& added) { added._renderer = renderer; });
}

void Visibility::LateUpdated() {
    bool visible = false;
    if (_renderer && _renderer->running()) {
        const auto bounds = _renderer->bounds();
        RunningComponents<Camera>::ForEach(
            [&](const Camera& camera) { visible = visible || (camera.CanSee(object()) && IsInView(camera, bounds)); });
    }
    SetVisible(visible);
}

void Visibility::SetVisible(bool visible) {
    if (std::exchange(_visible, visible) != visible) (visible ? BecameVisible : BecameInvisible)();
}

} // namespace Engine
