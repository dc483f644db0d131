#pragma once
#include "client/presentation/spline/Point.h"
#include <span>

namespace Engine {
struct Mesh;
}

/// Turns the points of a spline into meshes.
namespace Korvane::Client::Splines::MeshGenerator {

struct PathStyle {
    float uvOffset = 1;  // texture V from one row to the next
    float width = 0.5f;  // from the middle to either edge
    float height = 0.7f; // above the points
    Color pathColor, shadowColor;
};

struct Meshes {
    std::shared_ptr<Mesh> road, dotted;
};

/// Samples the spline, spaces the samples evenly, and builds both meshes in the space that `trs` leads to. A resolution
/// below 1 counts as 1.
Meshes SamplePoints(const mat4& trs, std::span<const Point> points, int resolution, const PathStyle& style);

/// Takes 2 * `resolution` samples of each segment.
std::vector<Point> SampleBezier(const mat4& trs, std::span<const Point> points, int resolution);
/// Resamples a polyline every `spacing`, from `offset` on. Its last point is appended with the default width and
/// colour.
std::vector<Point> WalkLine(std::span<const Point> points, float spacing, float offset);

/// A flat strip with the points' widths and colours.
std::shared_ptr<Mesh> CreateRoadMesh(std::span<const Point> points, float uvOffset);
/// A raised strip (sub-mesh 1) above its shadow (sub-mesh 0). The second uv set holds the distance from the start: as a
/// fraction of the whole length, and in widths of the strip.
std::shared_ptr<Mesh> CreatePathMesh(std::span<const Point> points, const PathStyle& style);
/// Bends `count` copies of a mesh, whose length runs along z, end to end along a polyline.
std::shared_ptr<Mesh> CreateGenericMesh(std::span<const vec3> points, const Mesh& refMesh, int count, float width,
                                        float height);

vec3 QuadraticCurve(vec3 start, vec3 tangent, vec3 end, float t);
vec3 CubicCurve(vec3 start, vec3 startTangent, vec3 endTangent, vec3 end, float t);
float CalculateRoughLength(std::span<const Point> points);
/// Linear and not clamped. An empty input range gives `outputMin`.
float Remap(float value, float inputMin, float inputMax, float outputMin, float outputMax);
/// The polyline's point at a fractional index, which is clamped.
vec3 GetInterpolatedPoint(std::span<const vec3> points, float index);
/// `relativePosition` is (across, up, along), each from 0 to 1.
vec3 GetAbsolutePositionFromRelative(vec3 relativePosition, std::span<const vec3> points, float width, float height);

} // namespace Korvane::Client::Splines::MeshGenerator
