#include "client/presentation/motion/TimelineMovedObject.h"

namespace Korvane::Client {

void TimelineMovedObject::SetTimeLineObjectValues(vec3 position, const quat& rotation) {
    _timelineObject->SetWorldPosition(position);
    _timelineObject->SetWorldRotation(rotation);
}

void TimelineMovedObject::SetTimeLineObjectValues(vec3 position, const quat& rotation, vec3 localScale) {
    SetTimeLineObjectValues(position, rotation);
    _timelineObject->scale = localScale;
}

void TimelineMovedObject::LateUpdated() {
    if (_lerp <= 0) return;
    auto& moved = object();
    const Pose target = _timelineObject->WorldPose();
    moved.SetWorldPosition(Lerp(moved.WorldPosition(), target.position, _lerp));
    moved.SetWorldRotation(Slerp(moved.WorldRotation(), target.rotation, _lerp));
    moved.scale = Lerp(moved.scale, _timelineObject->scale, _lerp);
}

// In local space, which is the same pose without the rounding errors of a round trip through the parents.
void MoveAfterTimeline::LateUpdated() { object().SetRotation(object().Rotation()); }

} // namespace Korvane::Client
