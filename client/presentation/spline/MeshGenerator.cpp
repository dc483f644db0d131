/*
 * Turns the control points of a Bézier spline into a flat road strip and a raised path strip with
 * a shadow. `SamplePoints` runs the chain: it samples the curve, walks the samples to space them
 * evenly, and builds both strips from the same rows, so that they line up. The last part is
 * separate from that chain and bends copies of a given mesh along a polyline.
 */
#include "client/presentation/spline/MeshGenerator.h"
#include "common/checks/Checks.h"
#include "engine/math/Vectors.h"
#include "engine/render/renderers/Mesh.h"
#include <algorithm>
#include <glm/common.hpp>

namespace Korvane::Client::Splines::MeshGenerator {

constexpr float MinLength = 0.00001f;

Meshes SamplePoints(const mat4& trs, std::span<const Point> points, int resolution, const PathStyle& style) {
    constexpr float RoadUvOffset = 0.1f;
    resolution = std::max(resolution, 1);
    // Equal steps of t aren't equal distances on a curve, so the samples are spaced again:
    // resolution 3 puts rows 4 / 3 apart.
    const auto walked = WalkLine(SampleBezier(trs, points, resolution), 4.f / resolution, 0);
    return {CreateRoadMesh(walked, RoadUvOffset), CreatePathMesh(walked, style)};
}

// ---- curves

vec3 QuadraticCurve(vec3 start, vec3 tangent, vec3 end, float t) {
    return LerpUnclamped(LerpUnclamped(start, tangent, t), LerpUnclamped(tangent, end, t), t);
}

// Blends two quadratic curves that share the middle handles. For 0, 0, 1, 1 at t = 0.5 they give
// 0.25 and 0.75, and so 0.5.
vec3 CubicCurve(vec3 start, vec3 startTangent, vec3 endTangent, vec3 end, float t) {
    return LerpUnclamped(QuadraticCurve(start, startTangent, endTangent, t),
                         QuadraticCurve(startTangent, endTangent, end, t), t);
}

std::vector<Point> SampleBezier(const mat4& trs, std::span<const Point> points, int resolution) {
    const int steps = 2 * std::max(resolution, 1);
    std::vector<Point> sampled;
    for (std::size_t i = 1; i < points.size(); ++i) {
        const Point &from = points[i - 1], &to = points[i];
        // Later segments skip step 0, which is the previous segment's last sample. At resolution
        // 3, two segments give 7 + 6 samples.
        for (int step = i == 1 ? 0 : 1; step <= steps; ++step) {
            const float t = float(step) / steps;
            const vec3 position = CubicCurve(from.Position, from.ForwardHandle, to.BackwardHandle, to.Position, t);
            // Width eases between the points while colour runs evenly: from 3 to 5, t = 0.25 gives
            // a width of about 3.31.
            sampled.push_back({.Position = trs * vec4(position, 1),
                               .Width = Lerp(from.Width, to.Width, glm::smoothstep(0.f, 1.f, t)),
                               .Color = Lerp(from.Color, to.Color, t)});
        }
    }
    return sampled;
}

std::vector<Point> WalkLine(std::span<const Point> points, float spacing, float offset) {
    std::vector<Point> walked;
    if (points.empty()) return walked;
    // A spacing of 0 would keep both loops below from ever advancing.
    spacing = std::max(spacing, MinLength);
    while (offset < 0) offset += spacing;
    for (std::size_t i = 1; i < points.size(); ++i) {
        const Point &from = points[i - 1], &to = points[i];
        vec3 position = from.Position;
        float remaining = glm::distance(position, to.Position);
        // `offset` is the distance from `position` to the next sample. With spacing 2 and offset
        // 0, a segment of length 5 gets samples at 0, 2 and 4. The length check skips segments too
        // short to divide by.
        for (; remaining >= MinLength && offset <= remaining; offset = spacing) {
            const float t = offset / remaining;
            position = Lerp(position, to.Position, t);
            remaining -= offset;
            walked.push_back(
                {.Position = position, .Width = Lerp(from.Width, to.Width, t), .Color = Lerp(from.Color, to.Color, t)});
        }
        // In that example 1 is left of the segment, so the next sample falls 1 into the following
        // one.
        offset -= remaining;
    }
    walked.push_back({.Position = points.back().Position});
    return walked;
}

float CalculateRoughLength(std::span<const Point> points) {
    float length = 0;
    for (std::size_t i = 1; i < points.size(); ++i) length += glm::distance(points[i - 1].Position, points[i].Position);
    return length;
}

float Remap(float value, float inputMin, float inputMax, float outputMin, float outputMax) {
    if (inputMin == inputMax) return outputMin;
    return LerpUnclamped(outputMin, outputMax, (value - inputMin) / (inputMax - inputMin));
}

// ---- strips

/// The horizontal vector to the left of the line at a point.
static vec3 SideAt(std::span<const Point> points, std::size_t row) {
    // Looks at both neighbours, so that a row at a bend is turned between its two segments; the
    // first and last rows stand in for the neighbour they lack.
    const vec3 next = points[std::min(row + 1, points.size() - 1)].Position,
               previous = points[row ? row - 1 : 0].Position;
    const vec3 forward = Normalized(next - previous);
    return {-forward.z, 0, forward.x};
}

static void AddRow(Mesh& mesh, vec3 center, vec3 toLeftEdge, float v, const Color& color) {
    mesh.vertices.insert(mesh.vertices.end(), {center + toLeftEdge, center - toLeftEdge});
    mesh.uvs.insert(mesh.uvs.end(), {{0, v}, {1, v}});
    mesh.colors.insert(mesh.colors.end(), 2, color);
}

// Joins each row to the next with two triangles: rows 0 and 1 give (0, 2, 1) and (1, 2, 3). Fewer
// than two rows give none.
static void AddStripTriangles(Mesh& mesh, int firstVertex, int rows) {
    for (int row = 0; row + 1 < rows; ++row) {
        const int n = firstVertex + 2 * row;
        mesh.triangles.insert(mesh.triangles.end(), {n, n + 2, n + 1, n + 1, n + 2, n + 3});
    }
}

std::shared_ptr<Mesh> CreateRoadMesh(std::span<const Point> points, float uvOffset) {
    auto mesh = std::make_shared<Mesh>();
    for (std::size_t row = 0; row < points.size(); ++row) {
        const Point& point = points[row];
        AddRow(*mesh, point.Position, SideAt(points, row) * (point.Width / 2), row * uvOffset, point.Color);
    }
    AddStripTriangles(*mesh, 0, points.size());
    return mesh;
}

std::shared_ptr<Mesh> CreatePathMesh(std::span<const Point> points, const PathStyle& style) {
    constexpr float ShadowHeight = 0.01f;
    const float length = std::max(CalculateRoughLength(points), MinLength);
    auto mesh = std::make_shared<Mesh>();
    for (const auto& [height, color] : {std::pair(style.height, style.pathColor), {ShadowHeight, style.shadowColor}}) {
        float distance = 0;
        for (std::size_t row = 0; row < points.size(); ++row) {
            if (row > 0) distance += glm::distance(points[row - 1].Position, points[row].Position);
            AddRow(*mesh, points[row].Position + vec3(0, height, 0), SideAt(points, row) * style.width,
                   row * style.uvOffset, color);
            mesh->uvs2.insert(mesh->uvs2.end(), 2,
                              {distance / length, distance / std::max(2 * style.width, MinLength)});
        }
    }
    const int rows = points.size();
    // The shadow's triangles come first although its vertices were added second. With 3 rows it
    // takes vertices 6 to 11 and 4 triangles, so `subMeshes` gets 4, the border between the two;
    // it has to be read before the path's triangles are added.
    AddStripTriangles(*mesh, 2 * rows, rows);
    mesh->subMeshes = {int(mesh->triangles.size() / 3)};
    AddStripTriangles(*mesh, 0, rows);
    return mesh;
}

// ---- any mesh along a polyline

vec3 GetInterpolatedPoint(std::span<const vec3> points, float index) {
    // The clamp keeps both lookups within the points, which mustn't be empty. Index 1.25 is a
    // quarter of the way from point 1 to point 2.
    index = std::clamp(index, 0.f, float(points.size() - 1));
    return Lerp(points[std::size_t(index)], points[std::size_t(std::ceil(index))], glm::fract(index));
}

vec3 GetAbsolutePositionFromRelative(vec3 relativePosition, std::span<const vec3> points, float width, float height) {
    const float last = points.size() - 1, index = relativePosition.z * last;
    const vec3 point = GetInterpolatedPoint(points, index);
    // In the last stretch a point one index ahead would be clamped to the end, so the direction is
    // taken from the point behind instead.
    const vec3 backward = index > last - 1 ? GetInterpolatedPoint(points, index - 1) - point
                                           : point - GetInterpolatedPoint(points, index + 1);
    const vec3 side = Normalized({-backward.z, 0, backward.x}) * width;
    const vec3 position = point + Lerp(-side, side, relativePosition.x);
    return {position.x, relativePosition.y * height, position.z};
}

std::shared_ptr<Mesh> CreateGenericMesh(std::span<const vec3> points, const Mesh& refMesh, int count, float width,
                                        float height) {
    VerifyNotEmpty(points, "points");
    vec3 min = VerifyNotEmpty(refMesh.vertices, "refMesh").front(), max = min;
    for (const vec3& vertex : refMesh.vertices) min = glm::min(min, vertex), max = glm::max(max, vertex);

    auto mesh = std::make_shared<Mesh>();
    for (int copy = 0; copy < count; ++copy) {
        // Must run before this copy's vertices are added: the vertex count is then the index of
        // its first one.
        for (const int index : refMesh.triangles) mesh->triangles.push_back(index + mesh->vertices.size());
        for (const vec3& vertex : refMesh.vertices) {
            // Of 4 copies, copy 1 covers 0.25 to 0.5 of the length, and its middle lies at 1.5 / 4
            // = 0.375.
            const vec3 relative(Remap(vertex.x, min.x, max.x, 0, 1), Remap(vertex.y, min.y, max.y, 0, 1),
                                Remap(vertex.z, min.z, max.z, copy, copy + 1) / count);
            mesh->vertices.push_back(GetAbsolutePositionFromRelative(relative, points, width, height));
            mesh->uvs.emplace_back(relative.x, relative.z);
        }
    }
    return mesh;
}

} // namespace Korvane::Client::Splines::MeshGenerator
