/*
 * Turns a draw list into vertices and a short list of draw calls. Build first looks for the last
 * quad that hides the whole view, and for quads that hide parts of earlier ones, then walks the
 * commands from there. A command leaves vertices in `_unsorted`, or gets a batch of its own for a
 * buffered mesh, and gathers the pixels it touches in `_included`. Commit uses that box to choose
 * a batch that is not drawn before what lies under the command. Groups become layers on shared
 * pages, and then quads themselves. Sort has to come last, since indices into `batches` hold only
 * until then.
 */
#include "engine/render/pipeline/BatchList.h"
#include "engine/render/Shader.h"
#include "engine/render/cache/MeshCache.h"
#include "engine/render/cache/TextureCache.h"
#include <algorithm>
#include <glm/vector_relational.hpp>
#include <tuple>
#include <utility>

namespace Engine {

using CommandKind = DrawList::Command::Kind;

/// In whole pixels.
static Rect RoundOutwards(vec2 min, vec2 max, float margin) {
    min = glm::floor(min - margin);
    // An inverted box gets a size of zero here, not a negative one. From 3.2 to 7.1 without a
    // margin, the result starts at 3 and is 5 wide.
    return {min, glm::max(glm::ceil(max + margin) - min, vec2(0))};
}

BatchList::BatchList() {
    auto& shaders = ShaderLibrary::Get();
    // AddQuad and Specialize compare shaders by address, so a command's shader has to be the very
    // object found here.
    _spriteShaders = {&shaders.LoadOrError(Shader::WithoutMaterial), &shaders.LoadOrError(Shader::Tinted),
                      &shaders.LoadOrError(Shader::Unscaled), &shaders.LoadOrError(Shader::Fill)};
}

void BatchList::Build(const DrawList& list, TextureCache& textures, MeshCache& meshes) {
    view = list.view;
    _unsorted.clear(), _pieces.clear(), batches.clear(), layers.clear(), pageLevels.clear(), _open.clear();
    _overlaps.Clear();
    _solids = {}, lateDraws = 0;
    const std::size_t cover = FindCover(list, textures);
    coversView = cover < list.commands.size();
    // Both passes start at the same command, since the layer numbers that FindOccluders counts
    // must match those that the loop below gives out.
    FindOccluders(list, coversView ? cover : 0, textures);
    for (_command = coversView ? cover : 0; _command < list.commands.size(); ++_command) {
        const auto& command = list.commands[_command];
        if (command.texture && !textures.TryUpload(*command.texture)) {
            lateDraws += command.texture->pending != nullptr; // else it is empty, or rasterizing it failed
            continue;
        }
        switch (command.kind) {
        case CommandKind::Quad:
            AddQuad(command, _command == cover);
            break;
        case CommandKind::Triangles:
            AddTriangles(command, std::span(list.corners).subspan(command.first, command.count));
            break;
        case CommandKind::Mesh:
            AddMesh(command, list, meshes);
            break;
        case CommandKind::BeginGroup:
            _open.push_back({int(layers.size())});
            layers.emplace_back();
            break;
        case CommandKind::EndGroup:
            EndGroup(command);
            break;
        }
    }
    Sort();
    // The margin is a fiftieth of the view's height, so 20 pixels for a height of 1000.
    solidBounds = Intersection(RoundOutwards(_solids.min, _solids.max, view.size.y / 50), view.rect());
}

std::span<const Batch> BatchList::BatchesOf(int layer) const {
    // A binary search, so it needs the order that Sort makes. A layer without batches gives an
    // empty span.
    return std::ranges::equal_range(batches, layer, {}, [](const Batch& batch) { return batch.state.layer; });
}

// ---- quads

/// Whether the quad shows its texture as it is, without a shader of its own.
static bool IsPlain(const DrawList::Command& command) {
    return !command.appearance.material && !command.appearance.values && command.uvRect == UnitRect;
}

/// The pixels of a quad that is upright and parallel to the screen; otherwise nothing.
static std::optional<Rect> UprightRect(const View& view, const Quad& quad) {
    const vec3 a = view.Project(quad.corner), b = view.Project(quad.At({0, 1})), c = view.Project(quad.At({1, 0}));
    // Only the first corner is tested for being in front; the next line keeps the depths of the
    // other two within a thousandth of it, so they are in front as well.
    if (a.z <= 0 || std::max(std::abs(a.x - b.x), std::abs(a.y - c.y)) > 0.05f) return {};
    if (std::max(std::abs(a.z - b.z), std::abs(a.z - c.z)) > a.z * 1e-3f) return {};
    // A mirrored quad gets a negative size, which PartOf turns round again.
    return Rect{a, {c.x - a.x, b.y - a.y}};
}

/// The index of the last command that hides the whole view, or the number of commands.
std::size_t BatchList::FindCover(const DrawList& list, TextureCache& textures) {
    int depth = 0;
    for (std::size_t i = list.commands.size(); i-- > 0;) {
        const auto& command = list.commands[i];
        // Walking backwards, the end of a group is met first. What is inside a group only reaches
        // its layer, so it cannot cover the view.
        depth += (command.kind == CommandKind::EndGroup) - (command.kind == CommandKind::BeginGroup);
        if (depth > 0 || command.kind != CommandKind::Quad || !IsPlain(command) || command.appearance.color.a < 1 ||
            command.part != UnitRect || command.clip != view.rect())
            continue;
        const auto rect = UprightRect(view, command.quad);
        // The upload comes after the cheaper tests, so that only a quad that reaches all four
        // edges asks for it. A texture that is not ready covers nothing. A mirrored quad fails,
        // because its `min` lies on the far side.
        if (rect && glm::all(glm::lessThan(rect->min, vec2(0.4f))) &&
            glm::all(glm::greaterThan(rect->max(), view.size - 0.4f)) && textures.TryUpload(*command.texture) &&
            command.texture->layout.opaque)
            return i;
    }
    return list.commands.size();
}

/// An upright, unscaled texture is only sharp if its texels lie on whole pixels.
static Quad SnapToPixels(const View& view, const Quad& quad, vec2 texels) {
    const auto rect = UprightRect(view, quad);
    // With 20 texels, a quad of 20.5 pixels is snapped and one of 21 is left alone. Mirrored quads
    // have a negative size and are left alone too.
    if (!rect || glm::any(glm::greaterThan(glm::abs(rect->size - texels), vec2(0.75f)))) return quad;
    // Centred layouts often end on half a pixel, where rounding errors must not decide.
    const vec2 corner = glm::floor(vec2(rect->min.x + 0.52f, rect->max().y + 0.48f - texels.y));
    // The corner follows the low edge in x and the high edge in y. A rect from 10.5 to 30.5 with
    // 20 texels goes to floor(11.02) = 11 in x and to floor(10.98) = 10 in y. The scale then gives
    // the quad exactly one pixel for each texel.
    const vec2 scale = texels / rect->size;
    return {quad.At((corner - rect->min) / rect->size), quad.right * scale.x, quad.up * scale.y};
}

/// A part of a rectangle, given in fractions. Both may be mirrored; the result is not.
static Rect PartOf(const Rect& rect, const Rect& part) {
    // For example, a rect that starts at 100 with size -50 and a part from 0.2 to 0.7 give a = 90
    // and b = 65, so the result starts at 65 and is 25 wide.
    const vec2 a = rect.min + rect.size * part.min, b = rect.min + rect.size * part.max();
    return {glm::min(a, b), glm::abs(b - a)};
}

static bool IsLarge(const Rect& pixels) { return std::abs(pixels.size.x * pixels.size.y) >= 160 * 160; }

/// The whole pixels that a command is sure to make opaque.
static Rect OpaquePixels(const View& view, const DrawList::Command& command, TextureCache& textures) {
    if (command.kind != CommandKind::Quad || !IsPlain(command) || command.appearance.color.a < 1) return {};
    const auto whole = UprightRect(view, command.quad);
    if (!whole || !IsLarge(*whole) || !textures.TryUpload(*command.texture)) return {};
    const auto& layout = command.texture->layout;
    // Filtering blends the core's rim with what lies around it, and snapping moves the quad by up to a pixel.
    const Rect core{(layout.core.min + 1.f - layout.border) / layout.size(), (layout.core.size - 2.f) / layout.size()};
    // A core of two texels or less has nothing left once a texel is taken off each side.
    if (core.size.x <= 0 || core.size.y <= 0) return {};
    const Rect pixels = PartOf(*whole, Intersection(core, command.part));
    // Rounds inwards, so that no pixel counts as opaque that is only partly covered: 10.2 to 200.7
    // becomes 12 to 199.
    const vec2 min = glm::ceil(pixels.min + 1.5f), max = glm::floor(pixels.max() - 1.5f);
    return Intersection({min, glm::max(max - min, vec2(0))}, command.clip);
}

void BatchList::FindOccluders(const DrawList& list, std::size_t first, TextureCache& textures) {
    _occluders.Clear();
    int layerCount = 0;
    // Numbers the groups as Build does, where a layer's index is the count of layers before it.
    // `_open` is borrowed for this and has to be empty again afterwards, so each group in the list
    // must be closed.
    for (std::size_t i = first; i < list.commands.size(); ++i) {
        const auto& command = list.commands[i];
        if (command.kind == CommandKind::BeginGroup)
            _open.push_back({layerCount++});
        else if (command.kind == CommandKind::EndGroup)
            _open.pop_back();
        else if (command.shader->passes[0].depth == Shader::Depth::Write)
            return _open.clear(), _occluders.Clear(); // a solid can stand in front of what is drawn after it
        else
            _occluders.Add(i, currentLayer(), OpaquePixels(view, command, textures));
    }
}

static Gl::Shading ShadingOf(const DrawList::Command& command) {
    const auto& appearance = command.appearance;
    Gl::Shading shading{
        appearance.color, appearance.overlay, {appearance.grey, appearance.ambient, appearance.fog}, command.origin};
    if (!command.texture) return shading;
    const auto& layout = command.texture->layout;
    const vec2 corner(command.texture->region->corner()), page(command.texture->region->texture().size());
    // Maps 0 to 1 to the image without its border. On a page 1000 wide, with the region at 200,
    // `stored.min` 3, border 5 and size 100, the scale is 0.1 and the offset (200 - 3 + 5) / 1000
    // = 0.202.
    shading.uvTransform = vec4(layout.size() / page, (corner - layout.stored.min + layout.border) / page);
    // Half a texel is kept from the region's edge, so that filtering does not mix in its
    // neighbours on the page. A repeating texture must run past its edges, so its bounds are too
    // wide to matter.
    shading.uvBounds = command.texture->options.repeats
                           ? vec4(-1e6f, -1e6f, 1e6f, 1e6f)
                           : vec4((corner + 0.5f) / page, (corner + layout.stored.size - 0.5f) / page);
    return shading;
}

void BatchList::AddQuad(const Command& command, bool covers) {
    const auto& layout = command.texture->layout;
    const vec2 size = layout.size();
    Rect part = command.part;
    if (command.uvRect == UnitRect && !covers) { // the border belongs to the outer edges
        const vec2 border = layout.border / size;
        // Only a side that reaches the edge of the quad gets the border. With a border of 2 and a
        // size of 100, a part from 0 to 0.5 becomes -0.02 to 0.5, and the whole quad -0.02 to
        // 1.02.
        const vec2 before = border * vec2(glm::lessThanEqual(part.min, vec2(0)));
        part = {part.min - before, part.size + before + border * vec2(glm::greaterThanEqual(part.max(), vec2(1)))};
    }
    // One texel more than the visible area stays on each side, for filtering. Other quads keep
    // their full area, since a material or values may paint where the texture is empty.
    if (IsPlain(command)) // transparent pixels cost as much as others
        part =
            Intersection(part, {(layout.visible.min - layout.border - 1.f) / size, (layout.visible.size + 2.f) / size});
    auto state = StateOf(command);
    auto shading = ShadingOf(command);
    // The cover is not snapped: moving it by a fraction of a pixel could bare an edge of the view,
    // and what was drawn before it has been dropped.
    const Quad quad = command.snapsToPixels && !covers ? SnapToPixels(view, command.quad, size) : command.quad;
    // This needs the snapped quad, because being unscaled depends on whole pixels.
    if (IsPlain(command)) Specialize(state, shading, quad, size, layout.fill);
    // A fill has one colour throughout, so it must not spread into the border that was added
    // above.
    if (state.shader == _spriteShaders.fill) part = Intersection(part, UnitRect);
    Append(state, quad, part, command.uvRect, shading);
}

void BatchList::Specialize(Batch::State& state, Gl::Shading& shading, const Quad& quad, vec2 texels,
                           const std::optional<Color>& fill) const {
    // An overlay, grey, ambient or fog is left to the general shader.
    if (state.shader != _spriteShaders.general || shading.overlay.a != 0 || shading.weights != vec3(0)) return;
    const auto rect = UprightRect(view, quad);
    if (!rect || !IsLarge(*rect)) return;
    const auto isNear = [](vec2 a, vec2 b) { return glm::all(glm::lessThan(glm::abs(a - b), vec2(0.01f))); };
    const bool unscaled = isNear(glm::abs(rect->size), texels) && isNear(rect->min, glm::round(rect->min));
    // If the visible part is as large as the clip rectangle, the quad's own edges do not show, and
    // even a scaled quad can be a plain fill.
    const Rect shown = Intersection(PartOf(*rect, UnitRect), state.clip);
    if (fill && (unscaled || isNear(shown.size, state.clip.size))) { // otherwise its edges need filtering
        state.shader = _spriteShaders.fill;
        shading.color = shading.color.WithAlpha(std::min(shading.color.a, 1.f)) * *fill;
    } else if (unscaled) {
        state.shader = _spriteShaders.unscaled;
        const vec2 textureSize = state.texture ? vec2(state.texture->size()) : view.size;
        // Turns the transform from fractions of the texture into texels: a scale of 0.1 on a page
        // 1000 wide becomes 100. A null texture stands for a layer page, which is as large as the
        // view.
        shading.uvTransform *= vec4(textureSize, textureSize);
    } else {
        state.shader = _spriteShaders.tinted;
    }
}

void BatchList::Append(const Batch::State& state, const Quad& quad, const Rect& part, const Rect& uvRect,
                       const Gl::Shading& shading) {
    if (part.size.x <= 0 || part.size.y <= 0) return;
    const auto add = [&](const Rect& piece) {
        const auto corner = [&](float x, float y) {
            // Pieces are given in fractions of the quad, so position and uv both follow from the
            // same point, and cutting a quad does not shift its picture.
            const vec2 at = piece.min + piece.size * vec2(x, y);
            Include(quad.At(at));
            return Gl::Vertex{quad.At(at), uvRect.min + uvRect.size * at, shading};
        };
        const auto a = corner(0, 0), b = corner(0, 1), c = corner(1, 1), d = corner(1, 0);
        _unsorted.insert(_unsorted.end(), {a, b, c, a, c, d});
    };
    const std::size_t first = _unsorted.size();
    // Only later commands can hide this one. A shader that moves vertices may put them elsewhere
    // than computed here, so its quads are never cut.
    const bool mayBeHidden = _occluders.AnyAfter(_command) && !state.shader->passes[0].mayMoveVertices;
    if (const auto rect = mayBeHidden ? UprightRect(view, quad) : std::nullopt) {
        const Rect pixels = PartOf(*rect, part);
        // Written as a rect so that PartOf can do the inverse mapping. With a start of 100 and a
        // size of 400, pixel 200 becomes -0.25 + 200 / 400 = 0.25.
        const Rect toFractions{-rect->min / rect->size, 1.f / rect->size};
        for (const auto& visible : _occluders.VisibleParts(_command, state.layer, pixels))
            add(PartOf(toFractions, visible));
    } else {
        add(part);
    }
    // If everything is hidden, no corner was included either, so there is no box to take and no
    // batch to make.
    if (_unsorted.size() > first) Commit(state, first);
}

// ---- triangles and meshes

void BatchList::AddTriangles(const Command& command, std::span<const TriangleCorner> corners, const mat4& toWorld) {
    const std::size_t first = _unsorted.size();
    auto shading = ShadingOf(command);
    for (const auto& [position, uv, color] : corners) {
        shading.color = command.appearance.color * color;
        // Positions go to world space here, so that triangles and small meshes with different
        // transforms can share a batch.
        _unsorted.push_back({toWorld * vec4(position, 1), uv, shading});
        Include(_unsorted.back().position);
    }
    Commit(StateOf(command), first);
}

void BatchList::AddMesh(const Command& command, const DrawList& list, MeshCache& meshes) {
    const auto& [mesh, toWorld] = list.meshes[command.instance];
    const auto& cached = meshes.Get(mesh);
    if (!cached.buffer) return;
    // The cached corners may be fewer than the command asks for; such a mesh is drawn from its own
    // buffer instead.
    if (command.first + command.count <= cached.corners.size() && command.shader->passes[0].batchesMeshes())
        return AddTriangles(command, std::span(cached.corners).subspan(command.first, command.count), toWorld);
    // The bits of `i` choose a corner of the bounds: 5 takes the maximum in x and z and the
    // minimum in y.
    for (int i = 0; i < 8; ++i)
        Include(toWorld * vec4(glm::mix(cached.min, cached.max, vec3(i & 1, i >> 1 & 1, i >> 2)), 1));
    const auto state = StateOf(command);
    // The box has to be taken even if the mesh turns out to be clipped away, or its points would
    // end up in the next command's box.
    PixelBox box = TakeBox(*command.shader);
    if (command.shader->passes[0].mayMoveVertices) box = {vec2(0), view.size};
    if (!box.Overlaps({state.clip.min, state.clip.max()})) return;
    auto& batch = AddBatch(state, _overlaps.Topmost(state.layer, box));
    // Replaces the whole batch but hands on the rank from AddBatch. FindBatch passes over batches
    // with a mesh, so nothing joins this one.
    batch = {state, command.first, command.count, &*cached.buffer, toWorld, ShadingOf(command), batch.rank};
    _overlaps.Add(state.layer, box, batch.rank);
}

// ---- groups

void BatchList::Place(GroupLayer& layer, int level) {
    // Tries the pages of this level in turn and starts a new one if none has room. This ends
    // because the bounds were cut to the view and an empty page is as large as the view.
    for (std::size_t page = 0; layer.page < 0; ++page) {
        if (page == pageLevels.size()) {
            pageLevels.push_back(level);
            if (page == _packers.size()) _packers.emplace_back(view.size);
            _packers[page].Reset(view.size);
        }
        if (pageLevels[page] != level) continue;
        if (const auto corner = _packers[page].Allocate(layer.bounds.size)) layer.corner = *corner, layer.page = page;
    }
}

void BatchList::EndGroup(const Command& command) {
    const auto group = _open.back();
    // The group is closed before its quad is added, so that StateOf and TakeBox assign the quad to
    // the layer around it.
    _open.pop_back();
    auto& layer = layers[group.layer];
    const Rect whole = RoundOutwards(group.box.min, group.box.max, command.margin);
    layer.bounds = Intersection(whole, view.rect());
    // The page stays at -1, so neither the layer nor a quad for it is drawn.
    if (layer.bounds.size.x < 1 || layer.bounds.size.y < 1) return;
    Place(layer, group.level);
    // The outer group reads this one's page, so its own page must be of a higher level: if this
    // one is at 0, the outer one is at 1 or more.
    if (!_open.empty()) _open.back().level = std::max(_open.back().level, group.level + 1);

    const vec3 pivot = view.Project(command.origin);
    // A pivot that is not beyond the near plane has no usable depth, so the quad is put at another
    // one in front of the camera.
    const float depth = pivot.z > view.nearPlane ? pivot.z : view.nearPlane * 2 + 1;
    const auto toWorld = [&](vec2 pixel) {
        return view.Unproject({pivot.x + (pixel.x - pivot.x) * command.widthScale, pixel.y}, depth);
    };
    // The size of a pixel in world units at that depth: 10 / 500 = 0.02 for a depth of 10 and a
    // scale of 500.
    const float unit = view.perspective ? depth / view.scale : 1;
    const Quad quad{toWorld(whole.min), view.right * (whole.size.x * unit * command.widthScale),
                    view.up * (whole.size.y * unit)};

    auto shading = ShadingOf(command);
    // The quad spans `whole`, but the page only holds `bounds`. If `whole` starts at -30, `bounds`
    // at 0 and the corner is at 200, uv 0 falls on 170, and the part given to Append starts at
    // 200.
    shading.uvTransform = vec4(whole.size / view.size, (layer.corner + whole.min - layer.bounds.min) / view.size);
    shading.uvBounds = vec4((layer.corner + 0.5f) / view.size, (layer.corner + layer.bounds.size - 0.5f) / view.size);
    auto state = StateOf(command);
    state.sourcePage = layer.page;
    Specialize(state, shading, quad, whole.size);
    Append(state, quad, {(layer.bounds.min - whole.min) / whole.size, layer.bounds.size / whole.size}, UnitRect,
           shading);
}

// ---- batching

static bool AreEqual(const ShaderValues* a, const ShaderValues* b) {
    const auto contents = [](const ShaderValues& each) {
        return std::tie(each.floats, each.colors, each.vectors, each.matrices, each.textures);
    };
    return a == b || (a && b && contents(*a) == contents(*b));
}

bool Batch::State::operator==(const State& other) const {
    const auto keys = [](const State& each) {
        return std::tie(each.texture, each.shader, each.layer, each.sourcePage, each.mapSize, each.clip);
    };
    return keys(*this) == keys(other) && AreEqual(material, other.material) && AreEqual(values, other.values);
}

Batch::State BatchList::StateOf(const Command& command) const {
    // The texture is the page, not the single image, so images on the same page can share a batch.
    return {.shader = command.shader,
            .material = command.appearance.material,
            .values = command.appearance.values,
            .texture = command.texture ? &command.texture->region->texture() : nullptr,
            .mapSize = command.mapSize,
            .clip = command.clip,
            .layer = currentLayer()};
}

void BatchList::Commit(const Batch::State& state, std::size_t first) {
    PixelBox box = TakeBox(*state.shader);
    if (state.shader->passes[0].mayMoveVertices) {
        // Leaves room for moved vertices, a quarter of the diagonal on each side: 12.5 pixels for
        // a box of 30 by 40.
        const float reach = glm::distance(box.min, box.max) / 4;
        box = {box.min - reach, box.max + reach};
    }
    // The box is looked up before it is added, or the command would find itself below.
    const auto below = _overlaps.Topmost(state.layer, box);
    auto* batch = FindBatch(state, below);
    if (!batch) batch = &AddBatch(state, below);
    batch->count += _unsorted.size() - first;
    _pieces.push_back({batch->rank.batch, first, _unsorted.size() - first});
    _overlaps.Add(state.layer, box, batch->rank);
}

Batch* BatchList::FindBatch(const Batch::State& state, const std::optional<BatchRank>& below) {
    Batch* earliest = nullptr;
    // An empty `below` compares less than any rank. Joining the batch `below` itself is fine,
    // since Sort keeps the vertices of a batch in the order of the commands.
    for (auto& batch : batches)
        if (batch.state.texture == state.texture && below <= batch.rank && (!earliest || batch.rank < earliest->rank) &&
            !batch.mesh && batch.state == state)
            earliest = &batch;
    return earliest;
}

Batch& BatchList::AddBatch(const Batch::State& state, const std::optional<BatchRank>& below) {
    // The index settles the order within a depth, and also tells `_pieces` where the batch is. The
    // reference holds only until the next batch is added.
    return batches.emplace_back(Batch{.state = state, .rank = {below ? below->depth + 1 : 0, batches.size()}});
}

void BatchList::Include(vec3 world) {
    const vec3 point = view.Project(world);
    // A point behind the camera has no meaningful pixel, so the box grows to the whole view.
    _included.Extend(point.z > 0 ? PixelBox{point, point} : PixelBox{vec2(0), view.size});
}

PixelBox BatchList::TakeBox(const Shader& shader) {
    const PixelBox box = std::exchange(_included, {});
    // What is drawn in a group counts towards the group's box only. Solids in layers therefore do
    // not widen `solidBounds`.
    if (!_open.empty())
        _open.back().box.Extend(box);
    else if (shader.passes[0].depth == Shader::Depth::Write)
        _solids.Extend(box);
    return box;
}

/// Puts the vertices of each batch side by side, and the batches in the order in which they are drawn.
void BatchList::Sort() {
    // Counts of 6 and 12 give starts of 0 and 6 and 18 vertices in all. Each count is reset to
    // zero and grows back while the pieces are copied, marking where the next one goes.
    std::size_t end = 0;
    for (auto& batch : batches)
        if (!batch.mesh) batch.first = end, end += std::exchange(batch.count, 0);
    vertices.resize(end);
    for (const auto& piece : _pieces) {
        auto& batch = batches[piece.batch];
        std::copy_n(_unsorted.begin() + piece.first, piece.count, vertices.begin() + batch.first + batch.count);
        batch.count += piece.count;
    }
    // This must follow the copying, because pieces refer to batches by their old index.
    std::ranges::sort(batches, {}, [](const Batch& batch) { return std::pair(batch.state.layer, batch.rank); });
}

} // namespace Engine
