#include "engine/render/renderers/Mesh.h"
#include "common/json/Json.h"
#include "engine/render/renderers/LineRenderer.h"
#include <glm/geometric.hpp>
#include <map>

namespace Engine {

void Mesh::Loaded() {
    const auto inRange = [this](int vertex) { return vertex >= 0 && vertex < int(vertices.size()); };
    const auto perVertex = [this](const auto& list) { return list.empty() || list.size() == vertices.size(); };
    if (triangles.size() % 3 != 0) throw ContentError("a triangle needs three vertices");
    if (!std::ranges::all_of(triangles, inRange)) throw ContentError("a triangle names a vertex that is not there");
    if (!perVertex(uvs) || !perVertex(colors))
        throw ContentError("each vertex needs a texture coordinate and a colour");
}

Renderer::Bounds MeshRenderer::bounds() const {
    const auto toWorld = object().WorldPlacement().toWorld;
    vec3 min = toWorld[3], max = min;
    if (mesh)
        for (const auto& vertex : mesh->vertices) {
            const vec3 point = toWorld * vec4(vertex, 1);
            const bool first = &vertex == mesh->vertices.data();
            min = first ? point : glm::min(min, point), max = first ? point : glm::max(max, point);
        }
    return {(min + max) / 2.f, max - min};
}

void MeshRenderer::Draw(Painter& painter) {
    if (!mesh) return;
    static const vec3 lightDirection = glm::normalize(vec3(0.5f, 0.8f, -0.35f));
    const auto toWorld = object().WorldPlacement().toWorld;
    const auto& [vertices, triangles] = std::tie(mesh->vertices, mesh->triangles);
    const auto* range = mainMaterial() ? mainMaterial()->floats.Get("_Range") : nullptr;
    const auto* tint = mainMaterial() ? mainMaterial()->colors.Get("_Color") : nullptr;
    const auto ambient = ambientColor();

    _sorted.clear();
    _frontFacing.assign(triangles.size() / 3, false);
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
        vec3 points[3];
        float u = 0;
        for (int k = 0; k < 3; ++k) {
            points[k] = painter.view.Project(toWorld * vec4(vertices[triangles[i + k]], 1));
            if (range && !mesh->uvs.empty()) u += mesh->uvs[triangles[i + k]].x / 3;
        }
        const vec2 a = points[1] - points[0], b = points[2] - points[0];
        if (std::min({points[0].z, points[1].z, points[2].z}) <= 0 || a.x * b.y - a.y * b.x >= 0 ||
            (range && u > *range))
            continue;
        _frontFacing[i / 3] = true;
        _sorted.push_back({points[0].z + points[1].z + points[2].z, i});
    }
    std::ranges::sort(_sorted, std::greater(), &SortedTriangle::distance);

    _vertices.clear();
    for (const auto& [distance, i] : _sorted) {
        vec3 points[3];
        for (int k = 0; k < 3; ++k) points[k] = toWorld * vec4(vertices[triangles[i + k]], 1);
        const vec3 normal = glm::normalize(glm::cross(points[1] - points[0], points[2] - points[0]));
        const float brightness = 0.62f + 0.38f * std::max(0.f, glm::dot(normal, lightDirection));
        const auto fog = FogAt(distance / 3);
        for (int k = 0; k < 3; ++k) {
            const int vertex = triangles[i + k];
            Color shaded = mesh->colors.empty() ? Color() : mesh->colors[vertex];
            for (const Color* factor : std::initializer_list<const Color*>{&color, &ambient, tint})
                if (factor) shaded = shaded * *factor;
            shaded = {shaded.r * brightness, shaded.g * brightness, shaded.b * brightness, shaded.a};
            _vertices.push_back({painter.view.Project(points[k]), Lerp(shaded, fog.WithAlpha(shaded.a), fog.a)});
        }
    }
    painter.Draw(_vertices);
    if (outlineWidth > 0) DrawOutline(painter, toWorld);
}

/// Draws the silhouette edges: those of a front face whose neighbour is a back face or missing.
void MeshRenderer::DrawOutline(Painter& painter, const mat4& toWorld) {
    const auto& triangles = mesh->triangles;
    if (_edgesMesh.lock() != mesh) {
        _edgesMesh = mesh;
        std::map<std::pair<int, int>, Edge> edges;
        for (std::size_t i = 0; i < triangles.size(); ++i) {
            const std::size_t triangle = i / 3;
            const auto ends = std::minmax(triangles[i], triangles[triangle * 3 + (i + 1) % 3]);
            const auto [edge, inserted] = edges.try_emplace(ends, Edge{ends.first, ends.second, {triangle, triangle}});
            if (!inserted) edge->second.triangles[1] = triangle;
        }
        _edges.clear();
        for (const auto& [ends, edge] : edges) _edges.push_back(edge);
    }
    for (const auto& [from, to, adjacent] : _edges) {
        const bool boundary = adjacent[0] == adjacent[1];
        if (boundary ? !_frontFacing[adjacent[0]] : _frontFacing[adjacent[0]] == _frontFacing[adjacent[1]]) continue;
        const LinePoint ends[] = {{toWorld * vec4(mesh->vertices[from], 1), outlineWidth, outline},
                                  {toWorld * vec4(mesh->vertices[to], 1), outlineWidth, outline}};
        DrawLine(painter, ends);
    }
}

} // namespace Engine
