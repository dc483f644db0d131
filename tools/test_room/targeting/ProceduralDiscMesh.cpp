/*
 * Builds a flat band from two rings of vertices and joins them with triangles. The vertex count
 * depends only on `_segments`, so `SetVertices` can reshape the mesh later while triangles,
 * normals and texture coordinates stay valid. The disc adds a change of material for the selection
 * and passes on presses.
 */
#include "tools/test_room/targeting/ProceduralDiscMesh.h"
#include "engine/input/Pointer.h"
#include <numbers>

namespace Korvane::Tools {

void ProceduralDiscMesh::Generate() {
    _mesh = std::make_shared<Mesh>();
    _mesh->name = "Procedural Circle";
    object().Get<MeshRenderer>()->mesh = _mesh;
    SetVertices(_outerRadius, false);
    SetTriangles();
    _mesh->normals.assign(_mesh->vertices.size(), {0, 1, 0});
    _mesh->uvs.assign(_segments + 1, {0, 0});
    _mesh->uvs.resize(_mesh->vertices.size(), {1, 0});
}

/// The inner ring, then the outer one. The first and the last vertex of a ring coincide.
void ProceduralDiscMesh::SetVertices(float radius, bool full) {
    _mesh->vertices.clear();
    for (const float ringRadius : {full ? 0 : radius - _width, radius})
        for (int k = 0; k <= _segments; ++k) _mesh->vertices.push_back(ArcPos(k, ringRadius));
    _mesh->Apply();
}

void ProceduralDiscMesh::SetTriangles() const {
    auto& triangles = _mesh->triangles;
    // With 48 segments the outer ring starts at index 49, so j = 1 gives the triangles 0, 49, 1
    // and 1, 49, 50.
    for (int j = 1; j <= _segments; ++j)
        triangles.insert(triangles.end(), {j - 1, j + _segments, j, j, j + _segments, j + _segments + 1});
}

vec3 ProceduralDiscMesh::ArcPos(int degree, float radius) const {
    // Segment 0 lies on +z, and segment 12 of 48 lies on +x.
    const float angle = 2 * std::numbers::pi_v<float> * float(degree) / float(_segments);
    return vec3(std::sin(angle), 0, std::cos(angle)) * radius;
}

void TestRoomDisc::Created() {
    ProceduralDiscMesh::Created();
    _renderer = object().Get<MeshRenderer>();
    SetSelected(false);
    Listen(object().Get<PointerTarget>()->Pressed, [this](const auto&) { OnClicked(); });
}

void TestRoomDisc::SetSelected(bool selected) const {
    _renderer->materials = {selected ? _selectedMaterial : _unselectedMaterial};
}

} // namespace Korvane::Tools
