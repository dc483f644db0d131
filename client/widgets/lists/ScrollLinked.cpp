/*
 * Both components bring the layout up to date, measure widths once at creation, and reuse those
 * measurements on each scroll move.
 */
#include "client/widgets/lists/ScrollLinked.h"
#include "engine/render/Screen.h"

namespace Korvane::Client {

void MainSceneBackgroundController::Created() {
    constexpr float WidthPerAspect = 0.55f, SpeedPerUnit = 0.005f / 100;
    const vec2 screen = Screen::Get().size();
    // A 1920 by 1080 screen gives 1.78 * 0.55, so about 0.98 of the texture's width is visible.
    _image->uvRect.size.x = screen.x / screen.y * WidthPerAspect;
    if (!_scrollRect || !_contentRect) return;
    UpdateLayout(_scrollRect->object());
    // Content 2000 wide gives 2000 * 0.00005 = 0.1 of texture offset per unit of position.
    const float speed = _contentRect->rect().size.x * SpeedPerUnit;
    Listen(_scrollRect->Moved, [this, speed](vec2 position) { _image->uvRect.min.x = position.x * speed; });
}

void ScrollViewElementContainerScaler::Created() {
    UpdateLayout(*_scrollRectContent);
    const float rightEdgeSpacing = _parent->rect().size.x - _child->rect().size.x;
    Listen(_scrollRect->Moved, [this, rightEdgeSpacing](vec2) {
        _parent->SetSize(0, _child->rect().size.x + rightEdgeSpacing);
        UpdateLayout(_scrollRect->object());
    });
}

} // namespace Korvane::Client
