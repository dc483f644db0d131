#pragma once
#include "engine/stage/Camera.h"

namespace Korvane::Client {
using namespace Engine;

/// A camera that renders into a texture instead of the screen. It is off while it has no texture.
class PhotoStudioCamera : public Component {
public:
    Engine::Camera& Camera() const { return *_camera; }

    /// With HDR its textures are half-float, where the device supports that.
    void Initialize(bool useHdr);
    /// Makes a new texture the camera's target. The previous one is released with its last holder.
    std::shared_ptr<RenderTexture> CreateRenderTexture(int width, int height);
    void ReleaseRenderTexture();

    void LookAt(vec3 point) { _camera->object().LookAt(point); }
    /// Moves along the line to the world point, until it is `distance` away from it.
    void MoveToDistanceOf(vec3 point, float distance);

    BOOST_DESCRIBE_CLASS(PhotoStudioCamera, (Component), (), (), (_camera))

private:
    Ref<Engine::Camera> _camera;
    bool _useHdr = false;
};

} // namespace Korvane::Client
