#pragma once
#include "engine/stage/Camera.h"

namespace Korvane::Client {
using namespace Engine;

/// The point at that depth that the camera sees in the same place.
vec3 GetPositionAtDepth(const Camera& camera, vec3 worldPoint, float depth);
/// The pixel under which the camera sees the point, moved outwards from the middle and held within the screen.
vec3 ResetPositionAtDepth(const Camera& camera, vec3 worldPoint);
/// Where a widget of the container has to stand to lie over a point of the world: counted from the container's middle.
/// Without a container it is the point's pixel.
vec3 GetUiPosition(const Camera& camera, vec3 worldPoint, const Ref<SceneObject>& uiContainer = {});

} // namespace Korvane::Client
