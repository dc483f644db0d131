#pragma once
#include "engine/render/renderers/Renderer.h"

namespace Engine {

/// Makes one picture of the renderers on its object and below it, such as the layers of a doll. They are sorted as one
/// thing at its position, and among themselves by `order`, then in hierarchy order. Its material, colours and its
/// object's alpha apply to the composited picture. Meshes in such a picture have no depth buffer.
class RenderGroup : public Renderer {
public:
    /// When it is turned about the vertical axis it narrows and then shows its mirrored side, like a paper cut-out.
    bool turns = false;
    static constexpr float MinWidth = 0.12f; // edge-on, as a fraction

    /// Encloses those of its members.
    Bounds bounds() const override;
    /// Whether it has to be composited even when it is opaque and faces the camera.
    bool ChangesPicture() const;
    void Draw(Painter&, const mat4&) override {} // the render queue draws its members
    RenderGroup* AsGroup() override { return this; }
    BOOST_DESCRIBE_CLASS(RenderGroup, (Renderer), (turns), (), ())
};

} // namespace Engine
