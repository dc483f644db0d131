#pragma once
#include "engine/render/renderers/Renderer.h"

namespace Korvane::Client {
using namespace Engine;

/// Gives a piece of scenery its own "_Color" without a copy of the material that it shares.
class SetInstancedColorProperty : public Component {
    void Enabled() override { _renderer->values.colors["_Color"] = _color; }

    Ref<Renderer> _renderer;
    Color _color;
    BOOST_DESCRIBE_CLASS(SetInstancedColorProperty, (Component), (), (), (_renderer, _color))
};

} // namespace Korvane::Client
