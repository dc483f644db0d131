#include "client/foundation/objects/UiRectExtensions.h"
#include <glm/common.hpp>

namespace Korvane::Client {

void ClampToParent(SceneObject& rect) {
    const auto own = rect.rect(), around = rect.parent()->rect();
    rect.SetLocalPosition(
        vec3(glm::clamp(vec2(rect.LocalPosition()), around.min - own.min, around.max() - own.max()), 0));
}

vec3 GetTopCenterPosition(const SceneObject& rect) {
    const auto own = rect.rect();
    return rect.ToWorld({own.center().x, own.max().y, 0});
}

Tween TweenOffsetMinX(SceneObject& rect, float value, double duration) {
    return Tween::Number(rect, rect.OffsetMin().x, value, duration,
                         [&rect](float x) { rect.SetOffsetMin({x, rect.OffsetMin().y}); });
}

Tween TweenOffsetMaxX(SceneObject& rect, float value, double duration) {
    return Tween::Number(rect, rect.OffsetMax().x, value, duration,
                         [&rect](float x) { rect.SetOffsetMax({x, rect.OffsetMax().y}); });
}

} // namespace Korvane::Client
