/*
 * Keeps a health bar above a scene object: each late update projects a point over the target
 * through the main camera and moves the bar there, while UpdateHealth drives the slider and the
 * foreground colour.
 */
#include "tools/misc/HealthBarPreviewUI.h"
#include "engine/animation/tween/Tween.h"
#include "engine/render/renderers/RenderGroup.h"

namespace Korvane::Tools {

void HealthBarPreviewUI::Created() {
    _slider = object().GetInChildren<Slider>();
    UpdateHealth(1);
}

void HealthBarPreviewUI::UpdateHealth(float healthNormalized) {
    if (_slider) {
        // Ending the running tween keeps two of them from writing the slider at once; the new one
        // starts from the value shown now, so an interrupted change goes on without a jump.
        KillTweens(*_slider);
        Tween::Number(*_slider, _slider->value(), healthNormalized, 0.2,
                      [slider = _slider](float value) { slider->Set(value); });
    }
    if (_healthbarForeground) _healthbarForeground->color = _healthBarColor.At(healthNormalized);
}

void HealthBarPreviewUI::LateUpdated() {
    const auto camera = Camera::Main();
    if (!_target || !camera) return;
    const bool visible = bool(_target->GetInChildren<RenderGroup>());
    object().alpha = visible ? 1 : 0;
    if (!visible) return;
    const vec2 pixel(camera->WorldToScreen(_target->WorldPosition() + vec3(0, _height, 0)));
    object().SetLocalPosition(vec3(ScreenToLocal(pixel, _canvas->object(), {}), 0));
}

vec2 HealthBarPreviewUI::WorldToCanvasPoint(vec3 worldPoint, const Canvas& canvas) {
    return (vec2(Camera::Main()->WorldToViewport(worldPoint)) - 0.5f) * canvas.object().rect().size;
}

} // namespace Korvane::Tools
