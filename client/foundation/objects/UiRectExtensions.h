#pragma once
#include "engine/animation/Tween.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// Moves it back into its parent's rectangle.
void ClampToParent(SceneObject& rect);
/// In the world.
vec3 GetTopCenterPosition(const SceneObject& rect);

/// Move its left or its right edge, counted from the anchors.
Tween TweenOffsetMinX(SceneObject& rect, float value, double duration);
Tween TweenOffsetMaxX(SceneObject& rect, float value, double duration);

} // namespace Korvane::Client
