#pragma once
#include "engine/math/Curve.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Slider.h"

namespace Korvane::Tools {
using namespace Engine;

/// A health bar on an overlay canvas that floats above a character, for laying out scenes: `parts/HealthBarPreview`.
/// It is transparent while its target has no figure, that is no `RenderGroup`.
class HealthBarPreviewUI : public Component {
public:
    void UpdateHealth(float healthNormalized);
    void SetTarget(const Ref<SceneObject>& target) { _target = target; }
    /// Where the main camera sees a point, in canvas units from the canvas's centre.
    static vec2 WorldToCanvasPoint(vec3 worldPoint, const Canvas& canvas);
    BOOST_DESCRIBE_CLASS(HealthBarPreviewUI, (Component), (), (),
                         (_canvas, _height, _healthbarForeground, _healthBarColor, _target))

private:
    void Created() override;
    void LateUpdated() override;

    Ref<Canvas> _canvas;
    float _height = 0; // above the target, in world units
    Ref<Image> _healthbarForeground;
    ColorGradient _healthBarColor;
    Ref<SceneObject> _target;
    Ref<Slider> _slider;
};

} // namespace Korvane::Tools
