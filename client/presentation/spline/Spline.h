#pragma once
#include "client/presentation/spline/Point.h"

namespace Korvane::Client {
class SplineCreator;
}

namespace Korvane::Client::Splines {

/// A cubic Bézier spline from one object to another, through any number of interior points. Every edit rebuilds its
/// creator's meshes at once.
///
/// With anchors, index 0 is the start and the last index the end; interior indices count from the first interior point.
class Spline {
public:
    vec2 Size{0.5f, 0.7f};     // of the path: half its width, and its height above the road
    float meshGranularity = 1; // the path's texture V, and so its dots, from one row of vertices to the next
    int Resolution = 3;        // rows are 4 / Resolution apart
    float AngleInfluence = 1;  // how much a sharp turn shortens the handles
    float MaxDistance = 0.45f; // a handle's length, as a fraction of the distance to the neighbour
    Color PathColor, ShadowColor{0, 0, 0, 0.7f};

    void CreateSpline(SplineCreator& splineCreator, SceneObject& start, SceneObject& end);
    /// Creates the spline that content describes, if it names both ends. Its points are in the creator's local space.
    void CreateAuthoredSpline(SplineCreator& splineCreator);
    bool Initialized() const { return bool(_splineCreator); }

    int PointCount(bool includeAnchors) const { return _points.size() + (includeAnchors ? 2 : 0); }
    int SegmentCount() const { return _points.size() + 1; }
    /// Throws if the index is out of range.
    Point& GetPoint(int index, bool includeAnchors);

    /// These two take an interior index.
    void InsertPoint(int index, vec3 position);
    void DeletePoint(int index);
    /// The rest take an index with anchors. Moving an anchor moves its object.
    void MovePoint(int index, vec3 position);
    /// Does nothing if the index is out of range.
    void AutoAlignHandles(int index);
    void AutoAlignAffectedHandles(int index);
    void AutoAlignAllHandles();

    void GenerateRoad();
    /// Rebuilds if an anchor's object has moved since the last call.
    void DetectTransformDirty();

    BOOST_DESCRIBE_CLASS(Spline, (),
                         (Size, meshGranularity, Resolution, AngleInfluence, MaxDistance, PathColor, ShadowColor), (),
                         (_start, _end, _points))

private:
    Anchor _start, _end;
    std::vector<Point> _points;
    Ref<SplineCreator> _splineCreator;
};

} // namespace Korvane::Client::Splines
