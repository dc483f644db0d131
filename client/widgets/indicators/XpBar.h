#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// A bar whose content slides to a new length after a short pause.
class XpBar : public Component {
public:
    /// From 0 to 1.
    void SetPercentage(float percentage);
    BOOST_DESCRIBE_CLASS(XpBar, (Component), (), (), (_container, _content))

private:
    Ref<SceneObject> _container, _content;
};

} // namespace Korvane::Client
