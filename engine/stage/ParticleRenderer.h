#pragma once
#include "engine/render/renderers/Renderer.h"
#include "engine/ui/Graphic.h"

namespace Engine {

/// Draws the particles of its object's `ParticleSystem` in the scene.
class ParticleRenderer : public Renderer {
public:
    ParticleRenderer() { grouped = false; }
    std::shared_ptr<const Sprite> sprite;
    bool flipX = false;
    void Draw(Painter& painter, const mat4& toWorld) override;
    BOOST_DESCRIBE_CLASS(ParticleRenderer, (Renderer), (sprite, flipX), (), ())
};

/// Draws the particles of its object's `ParticleSystem` on a canvas.
class ParticleGraphic : public Graphic {
public:
    std::shared_ptr<const Sprite> sprite;
    using Graphic::Draw;
    void Draw(Painter& painter, const Placement& placement) override;
    BOOST_DESCRIBE_CLASS(ParticleGraphic, (Graphic), (sprite), (), ())
};

} // namespace Engine
