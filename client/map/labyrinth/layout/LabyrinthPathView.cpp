/*
 * Fades a road between its looks by writing a range and a colour to all its materials. `Set`
 * remembers both values, so a new animation starts from what is shown, even halfway through
 * another.
 */
#include "client/map/labyrinth/layout/LabyrinthPathView.h"
#include "engine/animation/tween/Tween.h"
#include "engine/render/renderers/Renderer.h"

namespace Korvane::Client {

void LabyrinthPathView::SetLocked() {
    // A tween still running would overwrite the hidden look.
    KillTweens(*this);
    Set(0, Color().WithAlpha(0));
}

void LabyrinthPathView::Animate(float range, Color color) {
    KillTweens(*this);
    // With the default values, a hidden road turning dotted is at range 0.262 and alpha 0.2 when t
    // is 0.5.
    Tween::Number(*this, 0, 1, _animationTime, [=, this, fromRange = _range, fromColor = _color](float t) {
        Set(Lerp(fromRange, range, t), Lerp(fromColor, color, t));
    });
}

void LabyrinthPathView::Set(float range, Color color) {
    _range = range, _color = color;
    _meshRenderer->SetEnabled(range > 0);
    for (std::size_t i = 0; i < _meshRenderer->materials.size(); ++i) {
        auto& material = _meshRenderer->material(i);
        material.floats[RangeProperty] = range;
        material.colors[ColorProperty] = color;
    }
}

} // namespace Korvane::Client
