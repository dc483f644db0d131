#pragma once
#include "engine/render/Renderer.h"

namespace Engine {

/// A body of flat triangles. Their corners count clockwise for who looks at their front.
struct Mesh : Asset {
    static constexpr const char* Folder = "meshes/";
    std::vector<vec3> vertices;
    std::vector<int> triangles; // three vertices each
    std::vector<vec2> texture;  // of each vertex; x is what a material's "_Range" counts in
    std::vector<Color> colors;  // of each vertex; none: white

    void Loaded() override;
    BOOST_DESCRIBE_CLASS(Mesh, (Asset), (vertices, triangles, texture, colors), (), ())
};

/// Shows a mesh in the light of a sun, with a dark line around it.
class MeshRenderer : public Renderer {
public:
    std::shared_ptr<const Mesh> mesh;
    Color color, stroke{0.11f, 0.1f, 0.23f, 1};
    float line = 0; // of the stroke, in the world

    Bounds bounds() const override;
    void Draw(Painter& painter) override;
    BOOST_DESCRIBE_CLASS(MeshRenderer, (Renderer), (mesh, color, stroke, line), (), ())

private:
    void DrawRim(Painter& painter, const mat4& toWorld);
    struct Edge {
        int from, to;
        std::size_t triangles[2]; // beside it; the same twice where there is one
    };
    std::vector<Edge> _edges;
    std::weak_ptr<const Mesh> _edged;
    struct Face {
        float distance;
        std::size_t triangle;
    };
    std::vector<Face> _faces;
    std::vector<bool> _front; // of each triangle: its front is seen
    std::vector<Corner> _corners;
};

} // namespace Engine
