#pragma once
#include "engine/stage/Camera.h"

namespace Korvane::Client {
using namespace Engine;

/// The point at that depth with the same screen position.
vec3 GetPositionAtDepth(const Camera& camera, vec3 worldPoint, float depth);
/// The point's screen position, scaled outwards from the centre and clamped to the screen.
vec3 ResetPositionAtDepth(const Camera& camera, vec3 worldPoint);
/// The position, relative to the container's centre, at which a widget covers a world point. Without a container, the
/// point's screen position.
vec3 GetUiPosition(const Camera& camera, vec3 worldPoint, const Ref<SceneObject>& uiContainer = {});

} // namespace Korvane::Client
