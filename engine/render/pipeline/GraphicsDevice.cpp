/*
 * Draws batch lists and full-screen passes into render textures and keeps the linked shader
 * programs. Draw uploads the vertices, fills the layer pages from the lowest level up and then
 * draws the view, with multisampling where there are solids. All drawing goes through Use, which
 * reads the shared values, the built-in values and the layer pages from members, so these have to
 * be set before it is called. Blit and WarmUp draw through DrawFullScreen, which replaces the
 * current view.
 */
#include "engine/render/pipeline/GraphicsDevice.h"
#include "common/errors/Log.h"
#include "common/tasks/ScopedFlag.h"
#include "engine/render/RenderProfile.h"
#include "engine/render/gl/Commands.h"
#include "engine/render/renderers/Mesh.h"
#include <glm/ext/matrix_transform.hpp>

namespace Engine {

static Mesh UnitSquare() {
    Mesh square;
    square.vertices = {{0, 0, 0}, {0, 1, 0}, {1, 1, 0}, {1, 0, 0}};
    square.uvs = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    square.triangles = {0, 1, 2, 0, 2, 3};
    return square;
}

GraphicsDevice::GraphicsDevice(const Gl::Window& window)
    : context(window), textures(context, window.onDisplay()), _unitSquare(UnitSquare()) {
    Gl::SetUp();
}

void GraphicsDevice::EndFrame(bool isShown) {
    targets.EndFrame();
    textures.EndFrame(isShown);
    meshes.EndFrame();
}

void GraphicsDevice::Present(Gl::Texture& frame, const Gl::Window& window, vec2 windowSize, vec2 origin) {
    frame.CopyToWindow(window, windowSize, origin);
    context.Swap();
    _thread.Submit();
}

void GraphicsDevice::ReserveLayerPages(vec2 viewSize) {
    // Both pages are held at the same time, because one that is released early could be handed out
    // again as the second.
    const std::shared_ptr<RenderTexture> pages[] = {targets.Acquire(viewSize), targets.Acquire(viewSize)};
    for (const auto& page : pages) textures.TargetOf(page), targets.Release(*page);
}

// ---- programs

void GraphicsDevice::LinkAhead(std::span<const Shader* const> shaders) {
    for (const auto* shader : shaders) {
        // An error while linking stays in the future until ProgramOf asks for the program. The
        // task keeps a pointer, so the shader has to outlive it.
        std::packaged_task link([shader] { return Gl::Program(*shader, 0); });
        _linking[{shader, 0}] = link.get_future();
        Gl::Enqueue(std::move(link));
    }
    _thread.Submit();
}

Gl::Program& GraphicsDevice::ProgramOf(const Shader& shader, int pass) {
    const std::pair key(&shader, pass);
    if (const auto found = _programs.find(key); found != _programs.end()) return found->second;
    Common::CatchAndLog("a shader", [&] {
        // Takes the future out of the map, as its result can be fetched only once, and waits if
        // linking has not finished. Without a future, the program is linked here.
        const auto linking = _linking.extract(key);
        _programs.try_emplace(key, linking ? linking.mapped().get() : Gl::Program(shader, pass));
    });
    // After a success this just finds the new entry. After a failure the error program is stored
    // under the same key, so the shader is not linked again at each draw.
    return _programs.try_emplace(key, ShaderLibrary::Get().Load(Shader::Error), 0).first->second;
}

void GraphicsDevice::SetView(const View& view) {
    builtIns.matrices["ViewProjection"] = view.ViewProjection();
    builtIns.vectors["ScreenSize"] = vec4(view.size, 0, 0);
    builtIns.vectors["CameraPosition"] = vec4(view.cameraPosition, 1);
    builtIns.vectors["CameraRight"] = vec4(view.right, 0);
    builtIns.vectors["CameraUp"] = vec4(view.up, 0);
}

void GraphicsDevice::Use(const Batch::State& state, int pass, const mat4& toWorld) {
    const auto resolve = [this, &state](const auto* texture, const ShaderValues* source) -> const Gl::Texture& {
        // The map size only applies to textures from the batch's own values or material; those
        // from shared sources use the default size.
        const bool own = source && (source == state.values || source == state.material);
        auto* cached =
            &textures.GetStandalone(texture ? *texture : textures.white(), own ? state.mapSize : RasterSize());
        // A texture that cannot be uploaded is replaced by the white one, so the draw still takes
        // place.
        if (!textures.Upload(*cached)) textures.Upload(*(cached = &textures.GetStandalone(textures.white())));
        return cached->region->texture();
    };
    builtIns.matrices["ObjectToWorld"] = toWorld;
    const ShaderValues* const sources[] = {&builtIns, state.values, state.material, _shared.camera, _shared.globals};
    auto& program = ProgramOf(*state.shader, pass);
    program.Use(state.texture ? *state.texture : textures.TargetOf(_pages[state.sourcePage]), sources, resolve);
    // Variants met while warming up are remembered too, but only those first met in real drawing
    // are reported.
    if (program.RememberVariant() && !_isWarmingUp)
        RenderProfile::Get().coldVariants.push_back(state.shader->name + ": #pragma variant " + program.variant());
    ++drawCalls;
}

// ---- batches

void GraphicsDevice::DrawBatches(const BatchList& list, int layer, const Rect& bounds, vec2 offset, bool solids) {
    // Batches keep the coordinates of the view, and the offset moves them onto the page. For
    // bounds at (300, 200) and a corner at (0, 50) it is (-300, -150). The scissor needs the same
    // shift.
    Gl::SetViewport({offset, list.view.size});
    for (const auto& [state, first, count, mesh, toWorld, shading, rank] : list.BatchesOf(layer)) {
        if (!solids && state.shader->passes[0].depth == Shader::Depth::Write) continue;
        const Rect scissor = Intersection(state.clip, bounds);
        Gl::SetScissor({scissor.min + offset, scissor.size});
        Use(state, 0, toWorld);
        // A negative determinant means that the transform mirrors the mesh, which turns its
        // triangles the other way round.
        mesh ? mesh->Draw(first, count, shading, glm::determinant(glm::mat3(toWorld)) < 0)
             : _vertices.Draw(first, count);
    }
}

void GraphicsDevice::DrawLayers(const BatchList& list) {
    const int pageCount = list.pageLevels.size();
    while (std::ssize(_pages) < pageCount) _pages.push_back(targets.Acquire(list.view.size));
    // A level above 0 comes from a group that was placed one level below, so each level has a page
    // and the number of pages is enough as a limit.
    for (int level = 0; level < pageCount; ++level)
        for (int page = 0; page < pageCount; ++page) {
            if (list.pageLevels[page] != level) continue;
            textures.TargetOf(_pages[page]).BindAsTarget();
            // Layers share the page, so it is cleared once, before the first of them.
            Gl::Clear(list.view.rect(), {0, 0, 0, 0});
            for (int i = 0; i < std::ssize(list.layers); ++i)
                if (const auto& layer = list.layers[i]; layer.page == page)
                    DrawBatches(list, i, layer.bounds, layer.corner - layer.bounds.min);
        }
}

/// Multisampling is expensive, so it is limited to the bounds of the solids.
void GraphicsDevice::DrawMultisampled(const BatchList& list, Gl::Texture& target) {
    const auto& view = list.view;
    auto& multisampled = targets.MultisampledLike(target);
    multisampled.BindAsTarget();
    Gl::Clear(view.rect(), {0, 0, 0, 0});
    // The resolve replaces this area of the target, so what the target already shows there has to
    // be copied in first, unless it will be covered anyway.
    if (!list.coversView) {
        const auto& copy = ShaderLibrary::Get().Load(Shader::Copy);
        DrawFullScreen({.shader = &copy, .texture = &target}, 0, view.size, list.solidBounds);
        // DrawFullScreen has set a view of its own.
        SetView(view);
    }
    DrawBatches(list, -1, list.solidBounds);
    if (list.solidBounds != view.rect()) {
        target.BindAsTarget();
        // Draws the rest of the view, where there are no solids. This has to come after the copy
        // above, which would otherwise contain these batches already, and before the resolve,
        // which overwrites the area of the solids with the multisampled picture.
        DrawBatches(list, -1, view.rect(), {0, 0}, false);
    }
    multisampled.Resolve(list.solidBounds, target);
}

void GraphicsDevice::Draw(const BatchList& list, const std::shared_ptr<RenderTexture>& target, SharedValues shared) {
    if (list.batches.empty()) return;
    _shared = shared;
    _vertices.Upload(list.vertices);
    SetView(list.view);
    // Layers bind their pages as targets, so the image is bound only afterwards.
    DrawLayers(list);
    auto& image = textures.TargetOf(target);
    if (list.solidBounds.size.x > 0 && list.solidBounds.size.y > 0) {
        DrawMultisampled(list, image);
    } else {
        image.BindAsTarget();
        DrawBatches(list, -1, list.view.rect());
    }
    // The pages are kept until now because the view's batches read them.
    for (const auto& page : _pages) targets.Release(*page);
    _pages.clear();
}

// ---- full-screen passes

void GraphicsDevice::DrawFullScreen(const Batch::State& state, int pass, vec2 size, const Rect& scissor) {
    // Callers bind the target themselves, and must call SetView again before drawing anything else
    // from a scene.
    SetView({.size = size});
    Gl::SetViewport({vec2(0), size});
    Gl::SetScissor(scissor);
    Use(state, pass, glm::scale(mat4(1), vec3(size, 1)));
    _unitSquare.Draw(0, 6, {}, false);
}

void GraphicsDevice::Blit(const std::shared_ptr<const Texture>& source,
                          const std::shared_ptr<RenderTexture>& destination, const Material& material, int pass,
                          SharedValues shared) {
    auto& target = textures.TargetOf(destination);
    // A texture cannot be read while it is being drawn to, so the pass reads from a copy. The
    // second call gets a different source and does not come back here.
    if (source == destination) {
        const auto copy = targets.Acquire(target.size(), destination->halfFloat());
        target.CopyTo(textures.TargetOf(copy));
        Blit(copy, destination, material, pass, shared);
        return targets.Release(*copy);
    }
    auto& cached = textures.GetStandalone(source ? source : textures.white());
    if (!textures.Upload(cached)) return;
    _shared = shared;
    auto& shaders = ShaderLibrary::Get();
    const auto& shader = material.shader.empty() ? shaders.Load(Shader::Copy) : shaders.LoadOrError(material.shader);
    target.BindAsTarget();
    const vec2 size(target.size());
    DrawFullScreen({.shader = &shader, .material = &material, .texture = &cached.region->texture()}, pass, size,
                   {vec2(0), size});
}

void GraphicsDevice::WarmUp(const Shader& shader) {
    const Common::ScopedFlag warmingUp(_isWarmingUp);
    const glm::ivec2 size(4);
    const auto target = targets.Acquire(size);
    const Gl::Vertex triangle[] = {{{0, 0, 0}}, {{0, 4, 0}}, {{4, 0, 0}}};
    _shared = {};
    _vertices.Upload(triangle);
    for (const auto& [mainTexture, maps] : shader.variants) {
        auto& source = textures.GetStandalone(mainTexture);
        textures.Upload(source);
        const Batch::State state{
            .shader = &shader, .values = &maps, .texture = &source.region->texture(), .clip = {vec2(0), size}};
        textures.TargetOf(target).BindAsTarget();
        // Ends with pass 0, so that its program is still in use for the triangle below, which has
        // the vertex format of batches instead of that of meshes.
        for (int pass = shader.passes.size() - 1; pass >= 0; --pass) DrawFullScreen(state, pass, size, state.clip);
        _vertices.Draw(0, 3);
    }
    targets.Release(*target);
    _thread.Submit();
}

} // namespace Engine
