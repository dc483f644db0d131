/*
 * Keeps a spline's anchors and interior points, derives the Bézier handles from their positions,
 * and rebuilds the creator's two meshes. An edit changes the points, realigns the handles it
 * affects and then generates the road, in this order, since the meshes are sampled from the
 * handles. Anchors take their position from their objects whenever `GetPoint` returns them, so the
 * objects decide where the ends are.
 */
#include "client/presentation/spline/Spline.h"
#include "client/presentation/spline/MeshGenerator.h"
#include "client/presentation/spline/SplineCreator.h"
#include "engine/math/Vectors.h"
#include "engine/render/renderers/Mesh.h"
#include <algorithm>
#include <numbers>

namespace Korvane::Client::Splines {

static void VerifyIndex(int index, int count) {
    if (index < 0 || index >= count) throw ArgumentOutOfRangeException("index");
}

// `GenerateRoad` needs the creator's `Road` and `Path` with their renderers, so start from
// `SplineCreator::CreateSpline`, which makes them first.
void Spline::CreateSpline(SplineCreator& splineCreator, SceneObject& start, SceneObject& end) {
    _splineCreator = splineCreator;
    _start.Parent = start;
    _end.Parent = end;
    AutoAlignAllHandles();
    GenerateRoad();
}

void Spline::CreateAuthoredSpline(SplineCreator& splineCreator) {
    if (Initialized() || !_start.Parent || !_end.Parent) return;
    // A second conversion would displace the points, so the check above returns once a spline has
    // been created.
    for (auto& point : _points) point.Position = splineCreator.object().ToWorld(point.Position);
    splineCreator.CreateSpline(*_start.Parent, *_end.Parent);
}

Point& Spline::GetPoint(int index, bool includeAnchors) {
    VerifyIndex(index, PointCount(includeAnchors));
    if (!includeAnchors) return _points[index];
    if (index > 0 && index < SegmentCount()) return _points[index - 1];
    Anchor& anchor = index == 0 ? _start : _end;
    anchor.Follow();
    return anchor;
}

void Spline::InsertPoint(int index, vec3 position) {
    VerifyIndex(index, SegmentCount());
    _points.insert(_points.begin() + index, {.Position = position});
    AutoAlignAffectedHandles(index + 1);
    GenerateRoad();
}

void Spline::DeletePoint(int index) {
    VerifyIndex(index, PointCount(false));
    _points.erase(_points.begin() + index);
    // After the erasure the neighbours are at `index` and `index + 1`, counted with anchors.
    AutoAlignHandles(index);
    AutoAlignHandles(index + 1);
    GenerateRoad();
}

void Spline::MovePoint(int index, vec3 position) {
    GetPoint(index, true).Position = position;
    // An anchor's object has to move as well, or the next `GetPoint` would put the old position
    // back.
    if (index == 0) _start.Parent->SetWorldPosition(position);
    if (index == SegmentCount()) _end.Parent->SetWorldPosition(position);
    AutoAlignAffectedHandles(index);
    GenerateRoad();
}

void Spline::AutoAlignHandles(int index) {
    if (index < 0 || index > SegmentCount()) return;
    Point& point = GetPoint(index, true);
    const auto toNeighbour = [&](int offset) { return GetPoint(index + offset, true).Position - point.Position; };
    if (index == SegmentCount()) {
        point.BackwardHandle = point.Position + toNeighbour(-1) * Clamp01(MaxDistance);
    } else if (index == 0) {
        point.ForwardHandle = point.Position + toNeighbour(1) * Clamp01(MaxDistance);
    } else {
        const vec3 toPrevious = toNeighbour(-1), toNext = toNeighbour(1);
        // Rounding can push the cosine just past 1 or -1, where `acos` gives NaN.
        const float cosine = std::clamp(glm::dot(Normalized(toPrevious), Normalized(toNext)), -1.f, 1.f);
        // 1 on a straight line, 0.5 at a right angle, 0 where the line turns back. With the
        // default settings a right angle gives a reach of 0.225, so a neighbour 4 away gets a
        // handle of length 0.9.
        const float straightness = std::acos(cosine) / std::numbers::pi_v<float>;
        const float reach = Clamp01(Lerp(1.f, straightness * AngleInfluence, AngleInfluence)) * MaxDistance;
        // Both handles lie on one line, parallel to that between the neighbours, so the curve
        // passes the point without a kink.
        const vec3 direction = Normalized(toNext - toPrevious);
        point.ForwardHandle = point.Position + direction * (glm::length(toNext) * reach);
        point.BackwardHandle = point.Position - direction * (glm::length(toPrevious) * reach);
    }
}

void Spline::AutoAlignAffectedHandles(int index) {
    for (const int affected : {index, index - 1, index + 1}) AutoAlignHandles(affected);
}

void Spline::AutoAlignAllHandles() {
    for (int index = 0; index < PointCount(true); ++index) AutoAlignHandles(index);
}

void Spline::GenerateRoad() {
    std::vector<Point> points;
    for (int index = 0; index < PointCount(true); ++index) points.push_back(GetPoint(index, true));
    const auto [road, dotted] = MeshGenerator::SamplePoints(_start.GetTRS(), points, Resolution,
                                                            {meshGranularity, Size.x, Size.y, PathColor, ShadowColor});
    // The meshes are in the start's space, so their objects take its pose.
    const Pose pose = _start.Parent->WorldPose();
    for (const auto& [holder, mesh] : {std::pair(_splineCreator->Road, road), {_splineCreator->Path, dotted}}) {
        holder->Get<MeshRenderer>()->mesh = mesh;
        holder->SetWorldPose(pose);
    }
}

void Spline::DetectTransformDirty() {
    // The check for a creator comes first, as the anchors may have no objects until then.
    if (!Initialized() || !(_start.HasMoved() || _end.HasMoved())) return;
    AutoAlignAllHandles();
    GenerateRoad();
}

} // namespace Korvane::Client::Splines
