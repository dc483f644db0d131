#include "engine/render/renderers/Mesh.h"
#include "common/json/Json.h"
#include "engine/render/Painter.h"
#include "engine/render/Shader.h"
#include <glm/geometric.hpp>
#include <map>

namespace Engine {

void Mesh::Validate() const {
    const auto inRange = [this](int vertex) { return vertex >= 0 && vertex < int(vertices.size()); };
    const auto complete = [this](const auto& list) { return list.size() == vertices.size(); };
    const auto perVertex = [&](const auto& list) { return list.empty() || complete(list); };
    if (triangles.size() % 3 != 0) throw ContentError("a triangle needs three vertices");
    if (!std::ranges::all_of(triangles, inRange)) throw ContentError("a triangle names a vertex that is not there");
    if (!perVertex(uvs) || !perVertex(uvs2) || !perVertex(colors) || !perVertex(normals) ||
        !std::ranges::all_of(poses, complete))
        throw ContentError("texture coordinates, colours, normals and poses need one entry for each vertex");
    if (!subMeshes.empty() &&
        (!std::ranges::is_sorted(subMeshes) || subMeshes.front() < 0 || subMeshes.back() > std::ssize(triangles) / 3))
        throw ContentError("sub-meshes must begin at triangles of the mesh, in ascending order");
}

std::pair<vec3, vec3> Mesh::Extent() const {
    vec3 min = vertices.empty() ? vec3(0) : vertices[0], max = min;
    for (const auto& vertex : vertices) min = glm::min(min, vertex), max = glm::max(max, vertex);
    return {min, max};
}

std::vector<vec3> Mesh::SmoothNormals() const {
    std::map<std::tuple<float, float, float>, vec3> sums;
    const auto sumAt = [&](vec3 at) -> vec3& { return sums.try_emplace({at.x, at.y, at.z}, 0.f).first->second; };
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const vec3 a = vertices[triangles[i]], b = vertices[triangles[i + 1]], c = vertices[triangles[i + 2]];
        for (const vec3 corner : {a, b, c}) sumAt(corner) += glm::cross(b - a, c - a);
    }
    std::vector<vec3> result;
    for (const auto& vertex : vertices) {
        const vec3 sum = sumAt(vertex);
        result.push_back(glm::length(sum) > 0 ? glm::normalize(sum) : vec3(0, 0, -1));
    }
    return result;
}

// ---- the renderer

void MeshRenderer::BlendPoses(Mesh& result) const {
    mesh->Validate();
    const float clamped = std::clamp<float>(pose, 0, mesh->poses.size());
    const auto verticesOf = [&](std::size_t index) -> auto& { return index ? mesh->poses[index - 1] : mesh->vertices; };
    const auto &from = verticesOf(std::floor(clamped)), &to = verticesOf(std::ceil(clamped));
    for (std::size_t i = 0; i < from.size(); ++i) result.vertices[i] = Lerp(from[i], to[i], glm::fract(clamped));
    result.Apply();
}

std::shared_ptr<Mesh> MeshRenderer::Bake() const {
    if (!mesh) return nullptr;
    auto baked = std::make_shared<Mesh>(*mesh);
    baked->poses.clear();
    BlendPoses(*baked);
    return baked;
}

std::shared_ptr<const Mesh> MeshRenderer::PosedMesh() {
    if (pose <= 0 || mesh->poses.empty()) return mesh;
    const auto& [from, version, lastPose] = _posedFrom;
    if (from != mesh || version != mesh->version())
        _posed = Bake();
    else if (lastPose != pose)
        BlendPoses(*_posed);
    _posedFrom = {mesh, mesh->version(), pose};
    return _posed;
}

Renderer::Bounds MeshRenderer::bounds() const {
    const auto toWorld = object().WorldPlacement().toWorld;
    const auto [min, max] = mesh ? mesh->Extent() : std::pair(vec3(0), vec3(0));
    const vec3 size = max - min;
    return {toWorld * vec4((min + max) / 2.f, 1),
            glm::abs(toWorld[0] * size.x) + glm::abs(toWorld[1] * size.y) + glm::abs(toWorld[2] * size.z)};
}

bool MeshRenderer::IsSolid(Painter& painter) const {
    return painter.ShaderOf(appearance(), true).passes[0].depth == Shader::Depth::Write;
}

void MeshRenderer::Draw(Painter& painter, const mat4& toWorld) {
    if (!mesh) return;
    const auto posed = PosedMesh();
    if (outlineWidth > 0) {
        _outlineMaterial.shader = Shader::Outline;
        _outlineMaterial.floats["_Width"] = outlineWidth;
        auto look = appearance();
        look.material = &_outlineMaterial, look.color = outline;
        painter.Draw(posed, 0, mesh->triangles.size(), toWorld, look);
    }
    const auto& starts = mesh->subMeshes;
    for (std::size_t i = 0; i <= starts.size(); ++i) {
        const std::size_t first = i > 0 ? starts[i - 1] * 3 : 0;
        const std::size_t end = i < starts.size() ? starts[i] * 3 : mesh->triangles.size();
        painter.Draw(posed, first, end - first, toWorld, appearance(i));
    }
}

} // namespace Engine
