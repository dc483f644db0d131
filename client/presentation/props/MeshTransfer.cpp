/*
 * Gives each receiver its own mesh copy at the start, then overwrites the copies' vertices with
 * the source's baked pose in each update.
 */
#include "client/presentation/props/MeshTransfer.h"

namespace Korvane::Client {

void MeshTransfer::Started() {
    for (const auto& receiver : to) receiver->mesh = _meshes.emplace_back(std::make_shared<Mesh>(*receiver->mesh));
}

void MeshTransfer::Updated() {
    const auto baked = from ? from->Bake() : nullptr;
    // Without a source, the receivers keep their last pose.
    if (!baked) return;
    for (const auto& mesh : _meshes) {
        if (mesh->vertices.size() != baked->vertices.size()) continue; // its triangles would not fit
        mesh->vertices = baked->vertices;
        mesh->Apply();
    }
}

} // namespace Korvane::Client
