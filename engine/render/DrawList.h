#pragma once
#include "engine/render/Material.h"
#include "engine/render/View.h"

namespace Engine {

struct CachedTexture;
struct Mesh;
struct Shader;

/// A parallelogram in world space: its lower left corner and its two edges.
struct Quad {
    vec3 corner{0}, right{0}, up{0};

    /// A rectangle in an object's xy plane.
    static Quad Of(const mat4& toWorld, const Rect& area) {
        return {toWorld * vec4(area.min, 0, 1), toWorld[0] * area.size.x, toWorld[1] * area.size.y};
    }
    vec3 At(vec2 fraction) const { return corner + (right * fraction.x + up * fraction.y); }
};

/// How something is shaded. The pointers may be null, and must stay valid until the frame is drawn.
struct Appearance {
    const Material* material = nullptr;
    const ShaderValues* values = nullptr; // override the material's
    Color color;                          // multiplies the source colour
    Color overlay{1, 1, 1, 0};            // mixed in by its alpha
    float grey = 0;                       // desaturation, 0 to 1
    bool ambient = false, fog = false;    // whether the scene's atmosphere applies
};

/// A corner of a triangle that is built anew in each frame.
struct TriangleCorner {
    vec3 position{0}; // in world space
    vec2 uv{0};
    Color color;
};

constexpr Rect UnitRect{{0, 0}, {1, 1}};

/// The draw commands of one view, in order.
struct DrawList {
    struct Command {
        enum class Kind { Quad, Triangles, Mesh, BeginGroup, EndGroup } kind;
        Appearance appearance;
        const Shader* shader = nullptr;
        CachedTexture* texture = nullptr;
        RasterSize mapSize; // for the material's other textures; empty: the default size
        Rect clip;          // in pixels
        vec3 origin{0};     // of the object that is drawn

        // ---- quads
        Quad quad;
        Rect part = UnitRect;   // of the quad that is visible
        Rect uvRect = UnitRect; // of the texture that is stretched over the quad
        bool snapsToPixels = false;

        // ---- triangles and meshes
        std::size_t first = 0, count = 0; // a range of `corners`, or of the mesh's indices
        std::size_t instance = 0;         // in `meshes`

        // ---- the end of a group
        float margin = 0;     // in pixels around its contents, for its shader to draw in
        float widthScale = 1; // about its origin; negative: mirrored
    };
    struct MeshInstance {
        std::shared_ptr<const Mesh> mesh;
        mat4 toWorld;
    };

    View view;
    std::vector<Command> commands;
    std::vector<TriangleCorner> corners;
    std::vector<MeshInstance> meshes;
    bool isComplete = true; // whether all its rasters are ready, and none stands in for a finer one

    /// Keeps the capacity.
    void Clear() { commands.clear(), corners.clear(), meshes.clear(), isComplete = true; }
};

} // namespace Engine
