#pragma once
#include "engine/math/Color.h"
#include "engine/math/Math.h"
#include "engine/render/gl/Handle.h"
#include <span>

namespace Engine {
struct Mesh;
}

namespace Engine::Gl {

/// The vertex attributes that do not depend on the shape. Batched vertices carry them; for a mesh they are constant.
struct Shading {
    Color color, overlay{1, 1, 1, 0};
    vec3 weights{0};              // of desaturation, ambient light and fog
    vec3 origin{0};               // of the object
    vec4 uvTransform{1, 1, 0, 0}; // scale and offset from uv to the main texture's coordinates
    vec4 uvBounds{0, 0, 1, 1};    // the part of the main texture that may be sampled: minimum and maximum
};

struct Vertex {
    vec3 position; // in world space
    vec2 uv;
    Shading shading;
};

/// The vertices that are built anew for each draw list.
class VertexBuffer {
public:
    VertexBuffer();
    void Upload(std::span<const Vertex> vertices);
    /// Draws a range as a triangle list.
    void Draw(std::size_t first, std::size_t count) const;

private:
    Handle _layout, _vertices;
};

/// A mesh on the GPU.
class MeshBuffer {
public:
    /// The mesh must be valid.
    explicit MeshBuffer(const Mesh& mesh);
    /// Draws a range of its indices. A mirroring transform reverses the winding of its front faces.
    void Draw(std::size_t first, std::size_t count, const Shading& shading, bool mirrored) const;

private:
    Handle _layout, _vertices, _indices;
};

} // namespace Engine::Gl
