#include "engine/render/Mesh.h"
#include "common/json/Json.h"
#include "engine/render/Lines.h"
#include <glm/geometric.hpp>
#include <map>

namespace Engine {

void Mesh::Loaded() {
    const auto known = [this](int vertex) { return vertex >= 0 && vertex < int(vertices.size()); };
    const auto fits = [this](const auto& list) { return list.empty() || list.size() == vertices.size(); };
    if (triangles.size() % 3 != 0) throw ContentError("a triangle needs three vertices");
    if (!std::ranges::all_of(triangles, known)) throw ContentError("a triangle names a vertex that is not there");
    if (!fits(texture) || !fits(colors)) throw ContentError("each vertex needs a place on the texture and a colour");
}

Renderer::Bounds MeshRenderer::bounds() const {
    const auto toWorld = object().Placed().toWorld;
    vec3 min = toWorld[3], max = min;
    if (mesh)
        for (const auto& vertex : mesh->vertices) {
            const vec3 at = toWorld * vec4(vertex, 1);
            const bool first = &vertex == mesh->vertices.data();
            min = first ? at : glm::min(min, at), max = first ? at : glm::max(max, at);
        }
    return {(min + max) / 2.f, max - min};
}

void MeshRenderer::Draw(Painter& painter) {
    if (!mesh) return;
    static const vec3 sun = glm::normalize(vec3(0.5f, 0.8f, -0.35f));
    const auto toWorld = object().Placed().toWorld;
    const auto& [vertices, triangles] = std::tie(mesh->vertices, mesh->triangles);
    const auto* range = look() ? look()->floats.Get("_Range") : nullptr;
    const auto* tint = look() ? look()->colors.Get("_Color") : nullptr;
    const auto ambient = light();

    _faces.clear();
    _front.assign(triangles.size() / 3, false);
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
        vec3 at[3];
        float along = 0;
        for (int k = 0; k < 3; ++k) {
            at[k] = painter.view.Project(toWorld * vec4(vertices[triangles[i + k]], 1));
            if (range && !mesh->texture.empty()) along += mesh->texture[triangles[i + k]].x / 3;
        }
        const vec2 a = at[1] - at[0], b = at[2] - at[0];
        if (std::min({at[0].z, at[1].z, at[2].z}) <= 0 || a.x * b.y - a.y * b.x >= 0 || (range && along > *range))
            continue;
        _front[i / 3] = true;
        _faces.push_back({at[0].z + at[1].z + at[2].z, i});
    }
    std::ranges::sort(_faces, std::greater(), &Face::distance);

    _corners.clear();
    for (const auto& [distance, i] : _faces) {
        vec3 at[3];
        for (int k = 0; k < 3; ++k) at[k] = toWorld * vec4(vertices[triangles[i + k]], 1);
        const vec3 normal = glm::normalize(glm::cross(at[1] - at[0], at[2] - at[0]));
        const float bright = 0.62f + 0.38f * std::max(0.f, glm::dot(normal, sun));
        const auto haze = Haze(distance / 3);
        for (int k = 0; k < 3; ++k) {
            const int vertex = triangles[i + k];
            Color own = mesh->colors.empty() ? Color() : mesh->colors[vertex];
            for (const Color* by : std::initializer_list<const Color*>{&color, &ambient, tint})
                if (by) own = own * *by;
            own = {own.r * bright, own.g * bright, own.b * bright, own.a};
            _corners.push_back({painter.view.Project(at[k]), Lerp(own, haze.WithAlpha(own.a), haze.a)});
        }
    }
    painter.Draw(_corners);
    if (line > 0) DrawRim(painter, toWorld);
}

/// Along the edges at which a side that is seen ends.
void MeshRenderer::DrawRim(Painter& painter, const mat4& toWorld) {
    const auto& triangles = mesh->triangles;
    if (_edged.lock() != mesh) {
        _edged = mesh;
        std::map<std::pair<int, int>, Edge> edges;
        for (std::size_t i = 0; i < triangles.size(); ++i) {
            const std::size_t triangle = i / 3;
            const auto ends = std::minmax(triangles[i], triangles[triangle * 3 + (i + 1) % 3]);
            const auto [edge, fresh] = edges.try_emplace(ends, Edge{ends.first, ends.second, {triangle, triangle}});
            if (!fresh) edge->second.triangles[1] = triangle;
        }
        _edges.clear();
        for (const auto& [ends, edge] : edges) _edges.push_back(edge);
    }
    for (const auto& [from, to, beside] : _edges) {
        const bool one = beside[0] == beside[1];
        if (one ? !_front[beside[0]] : _front[beside[0]] == _front[beside[1]]) continue;
        const LinePoint ends[] = {{toWorld * vec4(mesh->vertices[from], 1), line, stroke},
                                  {toWorld * vec4(mesh->vertices[to], 1), line, stroke}};
        DrawLine(painter, ends);
    }
}

} // namespace Engine
