/*
 * Fills a room's two camera references from its children, inactive ones included, and overwrites
 * what they held before.
 */
#include "client/presentation/environment/EnvironmentSettings.h"
#include "engine/animation/animator/Animator.h"
#include "engine/stage/Camera.h"

namespace Korvane::Client {

void Room::FindInChildren() {
    Camera = object().GetInChildren<Engine::Camera>(true);
    CameraAnchorAnimator = object().GetInChildren<Animator>(true);
}

} // namespace Korvane::Client
