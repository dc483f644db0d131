#pragma once
#include "engine/render/renderers/Renderer.h"

namespace Engine {

/// A triangle mesh, from a file or built by code. Front faces are wound clockwise.
struct Mesh : Asset {
    static constexpr const char* Folder = "meshes/";
    std::vector<vec3> vertices;
    std::vector<int> triangles; // three vertex indices each

    // ---- optional; one entry for each vertex
    std::vector<vec2> uvs, uvs2;
    std::vector<Color> colors; // empty: white
    std::vector<vec3> normals; // empty: `SmoothNormals`

    std::vector<int> subMeshes;           // the first triangle of each material after the first, ascending
    std::vector<std::vector<vec3>> poses; // other positions of all vertices; see `MeshRenderer::pose`

    /// Makes the changes since the last call visible. Not needed before it is first drawn.
    void Apply() { ++_version.number; }
    int version() const { return _version.number; }

    /// Throws a ContentError if its lists do not fit together.
    void Validate() const;
    void Loaded() override { Validate(); }
    /// The minimum and maximum of its vertices.
    std::pair<vec3, vec3> Extent() const;
    /// For each vertex, the average over the triangles that meet at its position.
    std::vector<vec3> SmoothNormals() const;
    BOOST_DESCRIBE_CLASS(Mesh, (Asset), (vertices, triangles, uvs, uvs2, colors, normals, subMeshes, poses), (), ())

private:
    /// Assigning another mesh counts as a change.
    struct Version {
        int number = 0;
        Version() = default;
        Version(const Version&) {}
        Version& operator=(const Version&) { return ++number, *this; }
    } _version;
};

/// Draws a mesh, each sub-mesh with the material of the same index. Without a shader it is a solid, flat-shaded by a
/// fixed directional light.
class MeshRenderer : public Renderer {
public:
    std::shared_ptr<const Mesh> mesh;
    float pose = 0; // 0: the mesh's vertices, 1: the first of its `poses`, and so on; fractions blend
    Color outline{0.11f, 0.1f, 0.23f, 1};
    float outlineWidth = 0; // in world units; only for closed meshes

    /// A new mesh that stands in the current pose; null without a mesh.
    std::shared_ptr<Mesh> Bake() const;

    Bounds bounds() const override;
    void Draw(Painter& painter, const mat4& toWorld) override;
    bool IsSolid(Painter& painter) const override;
    BOOST_DESCRIBE_CLASS(MeshRenderer, (Renderer), (mesh, pose, outline, outlineWidth), (), ())

private:
    void BlendPoses(Mesh& result) const;
    std::shared_ptr<const Mesh> PosedMesh();

    std::shared_ptr<Mesh> _posed;
    std::tuple<std::shared_ptr<const Mesh>, int, float> _posedFrom; // mesh, version, pose
    Material _outlineMaterial;
};

} // namespace Engine
