#pragma once
#include "engine/render/DrawList.h"
#include "engine/render/gl/Geometry.h"
#include <memory>
#include <optional>
#include <unordered_map>

namespace Engine {

/// Keeps meshes on the GPU for as long as they exist.
class MeshCache {
public:
    struct Entry {
        std::weak_ptr<const Mesh> mesh;
        int version = 0;
        std::optional<Gl::MeshBuffer> buffer; // absent if the mesh is invalid, which is logged once
        vec3 min{0}, max{0};
        std::vector<TriangleCorner> corners; // one for each index, if the mesh is small enough to be batched
    };
    /// Uploads the mesh if it is new or has changed. The reference is valid until `EndFrame`.
    const Entry& Get(const std::shared_ptr<const Mesh>& mesh);
    void EndFrame();

private:
    std::unordered_map<const Mesh*, Entry> _entries;
};

} // namespace Engine
