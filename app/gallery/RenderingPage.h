#pragma once
#include "engine/stage/Camera.h"
#include "engine/ui/Graphic.h"

namespace Korvane {

/// Drives `scenes/Rendering`: shows a second camera on the canvas, and dissolves a card over and over.
class RenderingPage : public Engine::Component {
public:
    BOOST_DESCRIBE_CLASS(RenderingPage, (Component), (), (), (_camera, _monitor, _card))

private:
    void Created() override;
    void Updated() override;

    Engine::Ref<Engine::Camera> _camera;
    Engine::Ref<Engine::RawImage> _monitor;
    Engine::Ref<Engine::GraphicGroup> _card;
};

} // namespace Korvane
