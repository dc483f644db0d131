/*
 * Ties the camera's enabled state to its render target: creating a texture switches the camera on,
 * releasing it switches the camera off. Callers that want a texture but no drawing must disable
 * the camera afterwards.
 */
#include "client/presentation/studio/PhotoStudioCamera.h"
#include "engine/math/Vectors.h"
#include "engine/render/textures/Texture.h"

namespace Korvane::Client {

void PhotoStudioCamera::Initialize(bool useHdr) {
    _useHdr = useHdr;
    ReleaseRenderTexture();
}

std::shared_ptr<RenderTexture> PhotoStudioCamera::CreateRenderTexture(int width, int height) {
    _camera->target = std::make_shared<RenderTexture>(width, height, _useHdr);
    _camera->SetEnabled(true);
    return _camera->target;
}

void PhotoStudioCamera::ReleaseRenderTexture() {
    _camera->target = nullptr;
    _camera->SetEnabled(false);
}

void PhotoStudioCamera::MoveToDistanceOf(vec3 point, float distance) {
    auto& transform = _camera->object();
    const vec3 position = transform.WorldPosition(), toPoint = point - position;
    // From 10 units away with a distance of 3 it moves 7 forward; from 2 units away it moves 1
    // back.
    transform.SetWorldPosition(position + Normalized(toPoint) * (glm::length(toPoint) - distance));
}

} // namespace Korvane::Client
