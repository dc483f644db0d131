#pragma once
#include "engine/math/Color.h"
#include "engine/scene/Component.h"

namespace Engine {
class Renderer;
}

namespace Korvane::Client {
using namespace Engine;

/// A piece of road between two nodes, or a sea route between two islands. It is invisible, dotted or solid.
class LabyrinthPathView : public Component {
public:
    static constexpr const char *RangeProperty = "_Range", *ColorProperty = "_Color";

    std::string CurrentId, NextId; // of its two ends

    void SetLocked();
    void PlayAnimationDotted() { Animate(_dottedPathValue, _dottedPathColor); }
    void PlayAnimationCompleted() { Animate(1, Color()); }

    BOOST_DESCRIBE_CLASS(LabyrinthPathView, (Component), (CurrentId, NextId), (),
                         (_meshRenderer, _dottedPathValue, _dottedPathColor, _animationTime))

private:
    void Animate(float range, Color color);
    void Set(float range, Color color);

    Ref<Renderer> _meshRenderer;
    float _dottedPathValue = 0.524f;
    Color _dottedPathColor{1, 1, 1, 0.4f};
    float _animationTime = 0.5f;

    float _range = 0;
    Color _color{1, 1, 1, 0};
};

} // namespace Korvane::Client
