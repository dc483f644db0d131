#pragma once
#include "engine/scene/TransformChange.h"
#include "engine/stage/Camera.h"

namespace Engine {
class MeshRenderer;
}

namespace Korvane::Client {
using namespace Engine;

/// A glow without a post effect: a second camera renders what glows into a texture, and a grid of quads just in front
/// of the main camera spreads it. The texture and the grid are sized each time the component is enabled.
class Bloom : public Component {
public:
    Ref<Camera> MainCamera;
    /// Across and up; 0 where the texture is smaller than one quad.
    glm::ivec2 Quads() const { return _quads; }

    BOOST_DESCRIBE_CLASS(Bloom, (Component), (MainCamera), (),
                         (_bloomCamera, _plane, _iterations, _resolution, _nearClipOffset))

private:
    void Enabled() override;
    void LateUpdated() override;
    void CopyCameraSettings() const;
    void UpdateResolution();
    void AssignRenderTexture();

    Ref<Camera> _bloomCamera;
    Ref<MeshRenderer> _plane;      // the bloom camera must not see it
    int _iterations = 4;           // a quad's side is the square of this, in texels
    float _resolution = 1;         // of the texture, relative to the main camera's picture
    float _nearClipOffset = 0.05f; // from the main camera's near plane to the quads
    glm::ivec2 _pixels{0}, _quads{0};
    std::shared_ptr<RenderTexture> _renderTexture;
    TransformChange _cameraChange;
};

} // namespace Korvane::Client
