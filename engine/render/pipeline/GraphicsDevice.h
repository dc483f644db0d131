#pragma once
#include "engine/render/cache/MeshCache.h"
#include "engine/render/cache/TargetPool.h"
#include "engine/render/cache/TextureCache.h"
#include "engine/render/gl/Program.h"
#include "engine/render/gl/Window.h"
#include "engine/render/pipeline/BatchList.h"
#include <map>

namespace Engine {

/// Values that apply to all draws of a view, below those of materials. Both may be null.
struct SharedValues {
    const ShaderValues *camera = nullptr, *globals = nullptr;
};

/// A context with everything that lives in it. Turns batches and full-screen passes into commands for its render
/// thread.
class GraphicsDevice {
public:
    explicit GraphicsDevice(const Gl::Window& window);

    Gl::Context context; // declared first, so destroyed last
    TextureCache textures;
    MeshCache meshes;
    TargetPool targets;
    /// The uniforms of `Common.glsl`. The device sets those that follow from a view, the caller the others.
    ShaderValues builtIns;
    int drawCalls = 0; // counted until the caller resets it

    void Draw(const BatchList& list, const std::shared_ptr<RenderTexture>& target, SharedValues shared);
    /// See `PassContext::Blit`.
    void Blit(const std::shared_ptr<const Texture>& source, const std::shared_ptr<RenderTexture>& destination,
              const Material& material, int pass, SharedValues shared);
    /// Starts linking the first pass of shaders that have not been used yet, without waiting for it.
    void LinkAhead(std::span<const Shader* const> shaders);
    /// Compiles all passes of a shader and draws their variants, because drivers finish compiling at the first draw.
    void WarmUp(const Shader& shader);
    /// Keeps the pages that fading groups need in a view of that size, so that no fade begins by creating them.
    void ReserveLayerPages(vec2 viewSize);
    void EndFrame(bool isShown);
    /// Shows a frame that was made for a window of that size, with its lower left corner at `origin`. Returns before it
    /// has been drawn.
    void Present(Gl::Texture& frame, const Gl::Window& window, vec2 windowSize, vec2 origin);
    /// Executes what was recorded for a frame that is not shown.
    void Submit() { _thread.Submit(); }
    /// Whether the render thread could take more work at once.
    bool idle() const { return _thread.idle(); }

private:
    void SetView(const View& view);
    void DrawLayers(const BatchList& list);
    void DrawMultisampled(const BatchList& list, Gl::Texture& target);
    /// Draws the batches of a layer, limited to `bounds` and moved by `offset`.
    void DrawBatches(const BatchList& list, int layer, const Rect& bounds, vec2 offset = {0, 0}, bool solids = true);
    void Use(const Batch::State& state, int pass, const mat4& toWorld);
    void DrawFullScreen(const Batch::State& state, int pass, vec2 size, const Rect& scissor);
    /// A pass that does not compile is logged once and replaced by the magenta shader.
    Gl::Program& ProgramOf(const Shader& shader, int pass);

    Gl::VertexBuffer _vertices;
    Gl::MeshBuffer _unitSquare;
    std::map<std::pair<const Shader*, int>, Gl::Program> _programs;
    std::map<std::pair<const Shader*, int>, std::future<Gl::Program>> _linking;
    std::vector<std::shared_ptr<RenderTexture>> _pages; // of the list that is being drawn
    SharedValues _shared;
    bool _isWarmingUp = false;
    Gl::RenderThread _thread{context}; // declared last: the others are created and destroyed without it
};

} // namespace Engine
