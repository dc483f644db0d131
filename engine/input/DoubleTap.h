#pragma once
#include "engine/math/Math.h"

namespace Engine {
class SceneObject;

/// For what opens where the player may just have tapped, like a screen. A press is not for it, nor for anything below
/// it in the tree, if the player could not see it yet, or continues a double or triple tap that began before it opened.
void IgnoreDoubleTap(SceneObject& opened);

/// To be called for each press. Whether it hits something that has not been drawn before it, or that has opened, at
/// most a second ago, during a series of presses that it continues: each within half a second and a finger's width of
/// the last one.
bool IsDoubleTapOnOpened(const SceneObject* target, vec2 pixel);

} // namespace Engine
