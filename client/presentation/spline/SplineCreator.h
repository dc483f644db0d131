#pragma once
#include "client/presentation/spline/Spline.h"

namespace Korvane::Client {
using namespace Engine;

/// Draws a road, and a dotted path above it, along a spline. One whose ends are authored builds them when it is
/// created; see `parts/SplineRoad`.
class SplineCreator : public Component {
public:
    Splines::Spline Spline;
    Ref<SceneObject> Road, Path; // children with a `MeshRenderer`

    void CreateSpline(SceneObject& start, SceneObject& end);
    /// Creates `Road` and `Path` where they are absent.
    void CreateChildren();

    /// After a second, the path's dots grow from its start to its end. `speed` is the step of "_Range" in each frame.
    Routine TransitionToAvailablePath(float speed) { return Transition(0, 0.5f, speed); }
    /// After a second, the gaps between the dots close.
    Routine TransitionToCompletedPath(float speed) { return Transition(0.5f, 1, speed); }

    BOOST_DESCRIBE_CLASS(SplineCreator, (Component), (Spline, Road, Path), (), ())

private:
    void Created() override { Spline.CreateAuthoredSpline(*this); }
    Routine Transition(float from, float to, float speed);
};

} // namespace Korvane::Client
