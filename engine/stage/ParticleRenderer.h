#pragma once
#include "engine/render/Renderer.h"
#include "engine/ui/Graphic.h"

namespace Engine {

class ParticleSystem;

/// Shows the particles of the system on its object in the scene.
class ParticleRenderer : public Renderer {
public:
    std::shared_ptr<const Sprite> sprite;
    bool flipX = false;
    void Draw(Painter& painter) override;
    BOOST_DESCRIBE_CLASS(ParticleRenderer, (Renderer), (sprite, flipX), (), ())
};

/// Shows them on a canvas.
class ParticleGraphic : public Graphic {
public:
    std::shared_ptr<const Sprite> sprite;
    using Graphic::Draw;
    void Draw(Painter& painter, const Placement& at) override;
    BOOST_DESCRIBE_CLASS(ParticleGraphic, (Graphic), (sprite), (), ())
};

} // namespace Engine
