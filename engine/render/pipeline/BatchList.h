#pragma once
#include "engine/render/DrawList.h"
#include "engine/render/cache/ShelfPacker.h"
#include "engine/render/gl/Geometry.h"
#include "engine/render/pipeline/Occluders.h"
#include "engine/render/pipeline/OverlapIndex.h"
#include <span>

namespace Engine {

namespace Gl {
class Texture;
}
class MeshCache;
class TextureCache;

/// One draw call.
struct Batch {
    /// What all of its vertices share.
    struct State {
        const Shader* shader = nullptr;
        const Material* material = nullptr;
        const ShaderValues* values = nullptr;
        const Gl::Texture* texture = nullptr; // null: the layer page `sourcePage`
        int sourcePage = -1;
        RasterSize mapSize;
        Rect clip;
        int layer = -1; // that it is drawn into; -1: the view's target
        /// Materials and values are compared by their contents.
        bool operator==(const State& other) const;
    } state;
    std::size_t first = 0, count = 0; // vertices, or indices of the mesh

    const Gl::MeshBuffer* mesh = nullptr;
    mat4 toWorld{1};
    Gl::Shading shading;
    BatchRank rank;
};

/// The offscreen picture of a group. Layers share pages of the view's size, which are all drawn before the view: that
/// saves switching targets in the middle of it.
struct GroupLayer {
    Rect bounds;    // in the view
    vec2 corner{0}; // of those bounds on its page
    int page = -1;  // -1: nothing of it is visible
};

/// A draw list turned into vertices and few draw calls. Commands that do not overlap may change places for that.
class BatchList {
public:
    BatchList();
    /// Uploads the list's textures. What uses one that is not ready in time is left out.
    void Build(const DrawList& list, TextureCache& textures, MeshCache& meshes);
    /// Those that are drawn into a layer, in order; -1: into the view's target.
    std::span<const Batch> BatchesOf(int layer) const;

    View view;
    std::vector<Gl::Vertex> vertices;
    std::vector<Batch> batches; // sorted by layer
    std::vector<GroupLayer> layers;
    std::vector<int> pageLevels; // a page only reads pages of lower levels
    bool coversView = false;     // with something opaque, so that nothing drawn before it can be seen
    int lateDraws = 0;           // left out, because their raster was not ready
    Rect solidBounds;            // of what writes depth, in whole pixels

private:
    using Command = DrawList::Command;
    /// What one command adds to a batch.
    struct Piece {
        std::size_t batch;
        std::size_t first, count; // in `_unsorted`
    };
    struct OpenGroup {
        int layer;
        int level = 0; // one more than that of the groups in it
        PixelBox box;
    };

    std::size_t FindCover(const DrawList& list, TextureCache& textures);
    void FindOccluders(const DrawList& list, std::size_t first, TextureCache& textures);
    void AddQuad(const Command& command, bool covers);
    void AddTriangles(const Command& command, std::span<const TriangleCorner> corners, const mat4& toWorld = mat4(1));
    void AddMesh(const Command& command, const DrawList& list, MeshCache& meshes);
    void EndGroup(const Command& command);
    void Place(GroupLayer& layer, int level);

    int currentLayer() const { return _open.empty() ? -1 : _open.back().layer; }
    Batch::State StateOf(const Command& command) const;
    /// Replaces the general sprite shader by the cheapest one that gives the same picture, if the quad is large.
    void Specialize(Batch::State& state, Gl::Shading& shading, const Quad& quad, vec2 texels,
                    const std::optional<Color>& fill = {}) const;
    /// Adds a part of a quad, without what the occluders hide.
    void Append(const Batch::State& state, const Quad& quad, const Rect& part, const Rect& uvRect,
                const Gl::Shading& shading);
    /// Adds the vertices from `first` on to an earlier batch, or to a new one.
    void Commit(const Batch::State& state, std::size_t first);
    /// The earliest batch that something can join without being drawn before `below`; may be null.
    Batch* FindBatch(const Batch::State& state, const std::optional<BatchRank>& below);
    /// A new batch, early in the order but after `below`.
    Batch& AddBatch(const Batch::State& state, const std::optional<BatchRank>& below);
    /// Ends the box of the points that were included since the last call.
    PixelBox TakeBox(const Shader& shader);
    void Include(vec3 world);
    void Sort();

    std::size_t _command = 0; // the index of the one that is being added
    Occluders _occluders;     // their groups are layers
    struct {
        const Shader *general, *tinted, *unscaled, *fill;
    } _spriteShaders;
    std::vector<OpenGroup> _open;
    std::vector<ShelfPacker> _packers; // one for each page; the others are spare
    std::vector<Gl::Vertex> _unsorted; // in the order of the commands
    std::vector<Piece> _pieces;
    OverlapIndex _overlaps;
    PixelBox _solids, _included;
};

} // namespace Engine
