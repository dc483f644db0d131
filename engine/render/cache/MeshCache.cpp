#include "engine/render/cache/MeshCache.h"
#include "common/errors/Log.h"
#include "engine/render/renderers/Mesh.h"

namespace Engine {

const MeshCache::Entry& MeshCache::Get(const std::shared_ptr<const Mesh>& mesh) {
    auto& entry = _entries[mesh.get()];
    if (!entry.mesh.expired() && entry.version == mesh->version()) return entry;
    entry = {mesh, mesh->version()};
    Common::CatchAndLog("the mesh " + mesh->name, [&] {
        mesh->Validate();
        entry.buffer.emplace(*mesh);
        std::tie(entry.min, entry.max) = mesh->Extent();
    });
    return entry;
}

void MeshCache::EndFrame() {
    std::erase_if(_entries, [](const auto& each) { return each.second.mesh.expired(); });
}

} // namespace Engine
