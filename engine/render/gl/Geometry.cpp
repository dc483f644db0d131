/*
 * Puts vertices and indices into OpenGL buffers and draws ranges of them as triangles. The
 * constructors record a layout that ties attributes to buffers, and `Draw` only binds that layout.
 * Attributes that a layout does not read from its buffer are set as constants before each draw.
 * Everything goes through `Enqueue`, so the order in which commands are recorded is the order that
 * matters.
 */
#include "engine/render/gl/Geometry.h"
#include "engine/render/renderers/Mesh.h"
#include <GLES3/gl3.h>

namespace Engine::Gl {

/// The locations in `shaders/include/Common.glsl`.
enum Attribute { Position, Uv, Uv2, Normal, VertexColor, Tint, Overlay, Weights, Origin, UvTransform, UvBounds };

template <class V> static void SetPointer(Attribute attribute, int floats, std::size_t offset) {
    // The layout bound at this time remembers the array buffer bound at this time, so both must be
    // bound before this command.
    Enqueue([=] {
        glEnableVertexAttribArray(attribute);
        glVertexAttribPointer(attribute, floats, GL_FLOAT, GL_FALSE, sizeof(V), reinterpret_cast<const void*>(offset));
    });
}

static Handle CreateBoundLayout() {
    // The layout stays bound for the constructor's next commands. An index buffer bound after it
    // becomes part of it, which is why the layout has to be the first member.
    auto layout = Handle::Create<glGenVertexArrays, glDeleteVertexArrays>();
    Enqueue([layout = layout.name()] { glBindVertexArray(layout); });
    return layout;
}

static Handle CreateBoundBuffer(GLenum target) {
    auto buffer = Handle::Create<glGenBuffers, glDeleteBuffers>();
    Enqueue([target, buffer = buffer.name()] { glBindBuffer(target, buffer); });
    return buffer;
}

template <class T> static void Fill(GLenum target, const Handle& buffer, std::span<const T> data, GLenum usage) {
    // The command runs later, when the caller's data may be gone, as with the temporary vector
    // from `Interleave`. So the bytes are kept for it.
    Enqueue([=, buffer = buffer.name(), bytes = KeepForCommand(std::as_bytes(data))] {
        glBindBuffer(target, buffer);
        glBufferData(target, bytes.size(), bytes.data(), usage);
    });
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
    Fill(GL_ARRAY_BUFFER, _vertices, vertices, GL_STREAM_DRAW);
}

void VertexBuffer::Draw(std::size_t first, std::size_t count) const {
    Enqueue([=, layout = _layout.name()] {
        glBindVertexArray(layout);
        // This layout does not enable these three attributes, so the shader reads the context's
        // current values. Those are not part of the layout and are therefore set for each draw.
        glVertexAttrib2f(Uv2, 0, 0);
        glVertexAttrib3f(Normal, 0, 0, -1);
        glVertexAttrib4f(VertexColor, 1, 1, 1, 1);
        glFrontFace(GL_CW);
        glDrawArrays(GL_TRIANGLES, first, count);
    });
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
    // Missing coordinates become zero and missing colours the default one. An array that is not
    // empty needs an element for each vertex.
    for (std::size_t i = 0; i < vertices.size(); ++i)
        vertices[i] = {mesh.vertices[i], normals[i], mesh.uvs.empty() ? vec2(0) : mesh.uvs[i],
                       mesh.uvs2.empty() ? vec2(0) : mesh.uvs2[i], mesh.colors.empty() ? Color() : mesh.colors[i]};
    return vertices;
}

MeshBuffer::MeshBuffer(const Mesh& mesh)
    : _layout(CreateBoundLayout()), _vertices(CreateBoundBuffer(GL_ARRAY_BUFFER)),
      _indices(CreateBoundBuffer(GL_ELEMENT_ARRAY_BUFFER)) {
    // `Fill` binds the vertices to `GL_ARRAY_BUFFER` again, and the indices have a target of their
    // own, so the pointers below refer to the vertices.
    Fill<MeshVertex>(GL_ARRAY_BUFFER, _vertices, Interleave(mesh), GL_STATIC_DRAW);
    Fill<int>(GL_ELEMENT_ARRAY_BUFFER, _indices, mesh.triangles, GL_STATIC_DRAW);
    SetPointer<MeshVertex>(Position, 3, offsetof(MeshVertex, position));
    SetPointer<MeshVertex>(Normal, 3, offsetof(MeshVertex, normal));
    SetPointer<MeshVertex>(Uv, 2, offsetof(MeshVertex, uv));
    SetPointer<MeshVertex>(Uv2, 2, offsetof(MeshVertex, uv2));
    SetPointer<MeshVertex>(VertexColor, 4, offsetof(MeshVertex, color));
}

void MeshBuffer::Draw(std::size_t first, std::size_t count, const Shading& shading, bool mirrored) const {
    Enqueue([=, layout = _layout.name()] {
        glBindVertexArray(layout);
        // The lambda holds its own copy of the shading, so the caller's may change after
        // recording. Each call reads consecutive floats from the given member on.
        glVertexAttrib4fv(Tint, &shading.color.r);
        glVertexAttrib4fv(Overlay, &shading.overlay.r);
        glVertexAttrib3fv(Weights, &shading.weights.x);
        glVertexAttrib3fv(Origin, &shading.origin.x);
        glVertexAttrib4fv(UvTransform, &shading.uvTransform.x);
        glVertexAttrib4fv(UvBounds, &shading.uvBounds.x);
        glFrontFace(mirrored ? GL_CCW : GL_CW);
        // The last argument is an offset in bytes: with 4-byte indices, `first` = 6 gives 24.
        glDrawElements(GL_TRIANGLES, count, GL_UNSIGNED_INT, reinterpret_cast<const void*>(first * sizeof(int)));
    });
}

} // namespace Engine::Gl
