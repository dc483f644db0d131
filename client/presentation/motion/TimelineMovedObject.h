#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// Follows a pose that timeline clips set, after the frame's animation.
class TimelineMovedObject : public Component {
public:
    /// In world space.
    void SetTimeLineObjectValues(vec3 position, const quat& rotation);
    void SetTimeLineObjectValues(vec3 position, const quat& rotation, vec3 localScale);
    /// The fraction of the gap that is closed in each frame: 0 leaves the object alone, 1 snaps it to the pose.
    void SetLerp(float lerp) { _lerp = lerp; }

    BOOST_DESCRIBE_CLASS(TimelineMovedObject, (Component), (), (), (_timelineObject, _lerp))

private:
    void LateUpdated() override;

    Ref<SceneObject> _timelineObject; // holds the pose
    float _lerp = 0;
};

/// Writes the object's own pose back after the frame's animation, which normalises its angles.
class MoveAfterTimeline : public Component {
    void LateUpdated() override;
    BOOST_DESCRIBE_CLASS(MoveAfterTimeline, (Component), (), (), ())
};

} // namespace Korvane::Client
