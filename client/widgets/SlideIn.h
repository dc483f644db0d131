#pragma once
#include "engine/scene/SceneObject.h"
#include <optional>

namespace Korvane::Client {
using namespace Engine;

/// Slides its object into place each time it is activated.
class SlideIn : public Component {
    void Enabled() override;

    vec2 _from{0}; // relative to its place
    std::optional<vec3> _place;
    BOOST_DESCRIBE_CLASS(SlideIn, (Component), (), (), (_from))
};

} // namespace Korvane::Client
