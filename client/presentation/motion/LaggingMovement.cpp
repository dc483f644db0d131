#include "client/presentation/motion/LaggingMovement.h"
#include "engine/frame/World.h"
#include <limits>

namespace Korvane::Client {

void LaggingMovement::Updated() {
    if (!target) return;
    constexpr float NoSpeedLimit = std::numeric_limits<float>::infinity();
    object().SetWorldPosition(SmoothDamp(object().WorldPosition(), target->WorldPosition(), _velocity, smoothTime,
                                         NoSpeedLimit, World::Get().deltaTime));
}

} // namespace Korvane::Client
