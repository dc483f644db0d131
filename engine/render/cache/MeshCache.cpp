#include "engine/render/cache/MeshCache.h"
#include "common/errors/Log.h"
#include "engine/render/renderers/Mesh.h"

namespace Engine {

static std::vector<TriangleCorner> CornersOf(const Mesh& mesh) {
    std::vector<TriangleCorner> corners;
    for (const int i : mesh.triangles)
        corners.push_back({mesh.vertices[i], mesh.uvs.empty() ? vec2(0) : mesh.uvs[i],
                           mesh.colors.empty() ? Color() : mesh.colors[i]});
    return corners;
}

const MeshCache::Entry& MeshCache::Get(const std::shared_ptr<const Mesh>& mesh) {
    auto& entry = _entries[mesh.get()];
    if (!entry.mesh.expired() && entry.version == mesh->version()) return entry;
    entry = {mesh, mesh->version()};
    Common::CatchAndLog("the mesh " + mesh->name, [&] {
        mesh->Validate();
        entry.buffer.emplace(*mesh);
        std::tie(entry.min, entry.max) = mesh->Extent();
        constexpr std::size_t MaxBatchedTriangles = 16; // more cost more to copy in each frame than a draw call does
        if (mesh->triangles.size() <= 3 * MaxBatchedTriangles) entry.corners = CornersOf(*mesh);
    });
    return entry;
}

void MeshCache::EndFrame() {
    std::erase_if(_entries, [](const auto& each) { return each.second.mesh.expired(); });
}

} // namespace Engine
