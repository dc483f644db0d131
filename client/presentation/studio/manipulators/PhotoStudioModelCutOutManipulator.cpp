/*
 * Turns the attached model to a multiple of 180 degrees once its yaw has stayed nearly still for
 * more than 0.4 seconds. Attaching stores the model and its yaw; each late update compares the yaw
 * with the stored one, and either restarts the wait or eases.
 */
#include "client/presentation/studio/manipulators/PhotoStudioModelCutOutManipulator.h"
#include "engine/frame/World.h"
#include "engine/render/renderers/RenderGroup.h"
#include <cmath>

namespace Korvane::Client {

void PhotoStudioModelCutOutManipulator::OnModelAttached(Component& model) {
    _model = model.object();
    _lastYaw = _model->angles.y;
    for (const auto& doll : _model->GetAllInChildren<RenderGroup>(true)) doll->turns = true;
}

void PhotoStudioModelCutOutManipulator::LateUpdated() {
    constexpr float RestingStep = 1;                                 // degrees in a frame
    constexpr float Delay = 0.4f, SmoothTime = 0.2f, MaxSpeed = 180; // seconds, and degrees a second
    if (!_model) return;
    const auto& world = World::Get();
    float& yaw = _model->angles.y;
    // The remainder measures the short way round, so a step from 359 to 1 counts as 2 degrees, not
    // 358.
    if (std::abs(std::remainder(yaw - _lastYaw, 360.f)) > RestingStep)
        _restingSince = world.time, _velocity = 0;
    else if (world.time - _restingSince > Delay)
        yaw = SmoothDamp(yaw, std::round(yaw / 180) * 180, _velocity, SmoothTime, MaxSpeed, world.deltaTime);
    // Stored after the easing, whose own steps may exceed a degree and would otherwise count as a
    // new turn.
    _lastYaw = yaw;
}

} // namespace Korvane::Client
