#pragma once
#include "engine/math/Math.h"

namespace Engine {
class SceneObject;

/// For what opens where the player may just have tapped, like a screen. The second press of a double tap is not for it,
/// nor for anything below it in the tree, if the first one was made before it opened.
void IgnoreDoubleTap(SceneObject& opened);

/// Whether a press within half a second and a finger's width of the last one hits something that has opened since.
/// Such a press does not count as the last one, so a third tap has to wait as well.
bool IsDoubleTapOnOpened(const SceneObject* target, vec2 pixel);

} // namespace Engine
