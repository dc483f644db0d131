#include "engine/render/gl/Geometry.h"
#include "engine/render/renderers/Mesh.h"
#include <GLES3/gl3.h>

namespace Engine::Gl {

/// The locations in `shaders/include/Common.glsl`.
enum Attribute { Position, Uv, Uv2, Normal, VertexColor, Tint, Overlay, Weights, Origin, UvTransform, UvBounds };

template <class V> static void SetPointer(Attribute attribute, int floats, std::size_t offset) {
    glEnableVertexAttribArray(attribute);
    glVertexAttribPointer(attribute, floats, GL_FLOAT, GL_FALSE, sizeof(V), reinterpret_cast<const void*>(offset));
}

static Handle CreateBoundLayout() {
    auto layout = Handle::Create<glGenVertexArrays, glDeleteVertexArrays>();
    glBindVertexArray(layout);
    return layout;
}

static Handle CreateBoundBuffer(GLenum target) {
    auto buffer = Handle::Create<glGenBuffers, glDeleteBuffers>();
    glBindBuffer(target, buffer);
    return buffer;
}

// ---- batched vertices

VertexBuffer::VertexBuffer() : _layout(CreateBoundLayout()), _vertices(CreateBoundBuffer(GL_ARRAY_BUFFER)) {
    SetPointer<Vertex>(Position, 3, offsetof(Vertex, position));
    SetPointer<Vertex>(Uv, 2, offsetof(Vertex, uv));
    SetPointer<Vertex>(Tint, 4, offsetof(Vertex, shading.color));
    SetPointer<Vertex>(Overlay, 4, offsetof(Vertex, shading.overlay));
    SetPointer<Vertex>(Weights, 3, offsetof(Vertex, shading.weights));
    SetPointer<Vertex>(Origin, 3, offsetof(Vertex, shading.origin));
    SetPointer<Vertex>(UvTransform, 4, offsetof(Vertex, shading.uvTransform));
    SetPointer<Vertex>(UvBounds, 4, offsetof(Vertex, shading.uvBounds));
}

void VertexBuffer::Upload(std::span<const Vertex> vertices) {
    glBindBuffer(GL_ARRAY_BUFFER, _vertices);
    glBufferData(GL_ARRAY_BUFFER, vertices.size_bytes(), vertices.data(), GL_STREAM_DRAW);
}

void VertexBuffer::Draw(std::size_t first, std::size_t count) const {
    glBindVertexArray(_layout);
    glVertexAttrib2f(Uv2, 0, 0);
    glVertexAttrib3f(Normal, 0, 0, -1);
    glVertexAttrib4f(VertexColor, 1, 1, 1, 1);
    glFrontFace(GL_CW);
    glDrawArrays(GL_TRIANGLES, first, count);
}

// ---- meshes

struct MeshVertex {
    vec3 position, normal;
    vec2 uv, uv2;
    Color color;
};

static std::vector<MeshVertex> Interleave(const Mesh& mesh) {
    const auto normals = mesh.normals.empty() ? mesh.SmoothNormals() : mesh.normals;
    std::vector<MeshVertex> vertices(mesh.vertices.size());
    for (std::size_t i = 0; i < vertices.size(); ++i)
        vertices[i] = {mesh.vertices[i], normals[i], mesh.uvs.empty() ? vec2(0) : mesh.uvs[i],
                       mesh.uvs2.empty() ? vec2(0) : mesh.uvs2[i], mesh.colors.empty() ? Color() : mesh.colors[i]};
    return vertices;
}

MeshBuffer::MeshBuffer(const Mesh& mesh)
    : _layout(CreateBoundLayout()), _vertices(CreateBoundBuffer(GL_ARRAY_BUFFER)),
      _indices(CreateBoundBuffer(GL_ELEMENT_ARRAY_BUFFER)) {
    const auto vertices = Interleave(mesh);
    glBufferData(GL_ARRAY_BUFFER, std::span(vertices).size_bytes(), vertices.data(), GL_STATIC_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, std::span(mesh.triangles).size_bytes(), mesh.triangles.data(),
                 GL_STATIC_DRAW);
    SetPointer<MeshVertex>(Position, 3, offsetof(MeshVertex, position));
    SetPointer<MeshVertex>(Normal, 3, offsetof(MeshVertex, normal));
    SetPointer<MeshVertex>(Uv, 2, offsetof(MeshVertex, uv));
    SetPointer<MeshVertex>(Uv2, 2, offsetof(MeshVertex, uv2));
    SetPointer<MeshVertex>(VertexColor, 4, offsetof(MeshVertex, color));
}

void MeshBuffer::Draw(std::size_t first, std::size_t count, const Shading& shading, bool mirrored) const {
    glBindVertexArray(_layout);
    glVertexAttrib4fv(Tint, &shading.color.r);
    glVertexAttrib4fv(Overlay, &shading.overlay.r);
    glVertexAttrib3fv(Weights, &shading.weights.x);
    glVertexAttrib3fv(Origin, &shading.origin.x);
    glVertexAttrib4fv(UvTransform, &shading.uvTransform.x);
    glVertexAttrib4fv(UvBounds, &shading.uvBounds.x);
    glFrontFace(mirrored ? GL_CCW : GL_CW);
    glDrawElements(GL_TRIANGLES, count, GL_UNSIGNED_INT, reinterpret_cast<const void*>(first * sizeof(int)));
}

} // namespace Engine::Gl
