#pragma once
#include "engine/render/renderers/Renderer.h"

namespace Engine {

/// A triangle mesh. Front faces are wound clockwise.
struct Mesh : Asset {
    static constexpr const char* Folder = "meshes/";
    std::vector<vec3> vertices;
    std::vector<int> triangles; // three vertex indices each
    std::vector<vec2> uvs;      // per vertex; a material's "_Range" is compared with x
    std::vector<Color> colors;  // per vertex; empty: white

    void Loaded() override;
    BOOST_DESCRIBE_CLASS(Mesh, (Asset), (vertices, triangles, uvs, colors), (), ())
};

/// Draws a mesh, flat-shaded by a fixed directional light, with an optional silhouette outline.
class MeshRenderer : public Renderer {
public:
    std::shared_ptr<const Mesh> mesh;
    Color color, outline{0.11f, 0.1f, 0.23f, 1};
    float outlineWidth = 0; // in world units

    Bounds bounds() const override;
    void Draw(Painter& painter) override;
    BOOST_DESCRIBE_CLASS(MeshRenderer, (Renderer), (mesh, color, outline, outlineWidth), (), ())

private:
    void DrawOutline(Painter& painter, const mat4& toWorld);
    struct Edge {
        int from, to;
        std::size_t triangles[2]; // adjacent; the same one twice on a boundary edge
    };
    std::vector<Edge> _edges;
    std::weak_ptr<const Mesh> _edgesMesh;
    struct SortedTriangle {
        float distance;
        std::size_t triangle;
    };
    std::vector<SortedTriangle> _sorted;
    std::vector<bool> _frontFacing; // per triangle
    std::vector<Vertex> _vertices;
};

} // namespace Engine
