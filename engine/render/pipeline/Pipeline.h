#pragma once
#include "engine/render/Painter.h"
#include "engine/render/PostEffect.h"
#include "engine/render/pipeline/GraphicsDevice.h"
#include "engine/render/pipeline/RenderQueue.h"
#include <deque>

namespace Engine {

class World;

/// Renders frames: first the cameras that draw into textures, then those of the screen, then the overlay canvases.
class Pipeline {
public:
    explicit Pipeline(const Gl::Window& window);

    GraphicsDevice device;
    Painter painter;

    /// The result is valid until the next call. It is null if the picture would lack something, unless
    /// `drawsIncomplete`.
    Gl::Texture* Render(World& world, vec2 size, bool drawsIncomplete);
    /// Whether the last one had all its rasters.
    bool isComplete() const { return _isComplete; }
    /// Starts the rasters that such a frame needs, and draws nothing.
    void RequestRasters(World& world, vec2 size);

private:
    /// One draw list: a camera's scene or its canvases, or the overlay canvases if there is no camera.
    struct Step {
        const Camera* camera;
        PostEffect::Stage stage; // that it ends with
    };
    /// The steps that are drawn into one target.
    struct Picture {
        std::shared_ptr<RenderTexture> target;
        Color background;
        std::size_t first, end;
    };
    void AddSteps(const Camera& camera);
    /// Batches the steps that were added since the last call, and asks for their rasters.
    void BatchSteps(const std::shared_ptr<RenderTexture>& target, const Color& background);
    void Draw(const Picture& picture);
    bool RecordsCoveredSteps() const;
    void Record(const Step& step, vec2 size);
    void SetLighting(const Camera* camera);
    void RunEffects(const Step& step, const std::shared_ptr<RenderTexture>& target);

    RenderQueue _queue;
    int _framesSinceSceneGrew = 0;
    bool _isComplete = true;
    std::vector<Step> _steps;
    std::vector<Picture> _pictures;    // of this frame, which is the first
    std::deque<BatchList> _batchLists; // one for each step; the others are spare
    std::shared_ptr<RenderTexture> _frame = std::make_shared<RenderTexture>(1, 1);
    std::vector<std::shared_ptr<RenderTexture>> _temporaries; // of the running effect
};

} // namespace Engine
