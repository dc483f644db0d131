#pragma once
#include "engine/animation/tween/Tween.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// Moves it back into its parent's rectangle.
void ClampToParent(SceneObject& rect);
/// In world space.
vec3 GetTopCenterPosition(const SceneObject& rect);

/// Tween the left or right edge, relative to the anchors.
Tween TweenOffsetMinX(SceneObject& rect, float value, double duration);
Tween TweenOffsetMaxX(SceneObject& rect, float value, double duration);

} // namespace Korvane::Client
