/*
 * Positions UI rectangles within their parent and animates their horizontal edges.
 */
#include "client/foundation/objects/UiRectExtensions.h"
#include <glm/common.hpp>

namespace Korvane::Client {

void ClampToParent(SceneObject& rect) {
    const auto bounds = rect.rect(), parent = rect.parent()->rect();
    // The rect needs a parent. If the parent spans -100 to 100 and the rect -20 to 20 around its
    // own origin, x is kept within -80 to 80.
    rect.SetLocalPosition(
        vec3(glm::clamp(vec2(rect.LocalPosition()), parent.min - bounds.min, parent.max() - bounds.max()), 0));
}

vec3 GetTopCenterPosition(const SceneObject& rect) {
    const auto bounds = rect.rect();
    return rect.ToWorld({bounds.center().x, bounds.max().y, 0});
}

Tween TweenOffsetMinX(SceneObject& rect, float value, double duration) {
    // The callback reads the y offset anew at each step, so vertical changes made during the tween
    // survive.
    return Tween::Number(rect, rect.OffsetMin().x, value, duration,
                         [&rect](float x) { rect.SetOffsetMin({x, rect.OffsetMin().y}); });
}

Tween TweenOffsetMaxX(SceneObject& rect, float value, double duration) {
    return Tween::Number(rect, rect.OffsetMax().x, value, duration,
                         [&rect](float x) { rect.SetOffsetMax({x, rect.OffsetMax().y}); });
}

} // namespace Korvane::Client
