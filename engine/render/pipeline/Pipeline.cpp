/*
 * Turns the world into a picture in two phases: the steps are recorded and batched first, which
 * also tells whether a raster is missing, and only then drawn. The steps of the screen come first
 * in `_steps`, followed by those of each camera with a texture, and `_pictures` holds the range of
 * each target. `AddSteps` must therefore precede the `BatchSteps` that closes its range. The
 * painter and the device's `builtIns` are shared by all steps, so they are set up again right
 * before a step is recorded or drawn.
 */
#include "engine/render/pipeline/Pipeline.h"
#include "engine/frame/World.h"
#include "engine/render/RenderProfile.h"
#include "engine/render/gl/Commands.h"
#include "engine/scene/Atmosphere.h"
#include "engine/stage/Light.h"
#include "engine/ui/Canvas.h"

namespace Engine {

using Stage = PostEffect::Stage;

Pipeline::Pipeline(const Gl::Window& window) : device(window), painter(device.textures, ShaderLibrary::Get()) {}

Gl::Texture* Pipeline::Render(World& world, vec2 size, bool drawsIncomplete) {
    constexpr Color Background{20 / 255.f, 25 / 255.f, 43 / 255.f, 1};
    _isComplete = true;
    device.drawCalls = 0;
    device.builtIns.floats["Time"] = world.time;
    const auto entriesBefore = _queue.size();
    _queue.Collect(world.root());
    // Until `Collect` the queue held the entries of the last collection. A count that stays equal
    // or falls lets the frame counter run on.
    _framesSinceSceneGrew = _queue.size() > entriesBefore ? 0 : _framesSinceSceneGrew + 1;
    for (const auto* camera : _queue.baseCameras())
        if (!camera->target) AddSteps(*camera);
    _steps.push_back({nullptr, Stage::AfterCanvases});
    _frame->Resize(size.x, size.y);
    BatchSteps(_frame, Background);
    for (const auto* camera : _queue.baseCameras())
        if (camera->target) {
            AddSteps(*camera);
            BatchSteps(camera->target, {0, 0, 0, 0});
        }

    // A frame that is held back has still been batched, which asks for its rasters, so a later one
    // can be complete.
    const bool isShown = _isComplete || drawsIncomplete;
    if (isShown) {
        for (const auto& picture : std::span(_pictures).subspan(1)) Draw(picture);
        Draw(_pictures[0]); // the frame itself, in which the others appear
    }
    // `BatchSteps` takes the end of the last picture as its start, so both must be empty before
    // the next frame.
    _steps.clear(), _pictures.clear();
    device.EndFrame(isShown);
    return isShown ? &device.textures.TargetOf(_frame) : nullptr;
}

// Records every step of the screen without batching, even those that an opaque one covers, and
// leaves `exactRasters` off. Cameras with a texture are left out.
void Pipeline::RequestRasters(World& world, vec2 size) {
    painter.exactRasters = false;
    _queue.Collect(world.root());
    for (const auto* camera : _queue.baseCameras())
        if (!camera->target) AddSteps(*camera);
    _steps.push_back({nullptr, Stage::AfterCanvases});
    for (const auto& step : _steps) Record(step, size);
    _steps.clear();
}

// The steps run from the bottom up: a camera with one running overlay gives scene, canvases,
// overlay scene, overlay canvases.
void Pipeline::AddSteps(const Camera& camera) {
    const auto add = [&](const Camera& each) {
        _steps.insert(_steps.end(), {{&each, Stage::AfterScene}, {&each, Stage::AfterCanvases}});
    };
    add(camera);
    for (const auto& overlay : camera.stack)
        if (overlay && overlay->running()) add(*overlay);
}

static SharedValues SharedValuesOf(const Camera* camera) {
    return {camera ? &camera->values : nullptr, camera && camera->isolated ? nullptr : &ShaderValues::Globals()};
}

void Pipeline::BatchSteps(const std::shared_ptr<RenderTexture>& target, const Color& background) {
    const vec2 size(device.textures.TargetOf(target).size());
    if (_batchLists.size() < _steps.size()) _batchLists.resize(_steps.size());

    // From the top down, so that what lies below an opaque screen is skipped.
    const std::size_t begin = _pictures.empty() ? 0 : _pictures.back().end;
    // With the steps scene, canvases and overlay canvases at 0 to 2, an opaque overlay stops the
    // loop at `first` = 2, and 0 and 1 are not batched.
    std::size_t first = _steps.size();
    do {
        Record(_steps[--first], size);
        _batchLists[first].Build(painter.drawList(), device.textures, device.meshes);
    } while (first > begin && !_batchLists[first].coversView);
    if (RecordsCoveredSteps())
        for (const auto& step : std::span(_steps).subspan(begin, first - begin)) Record(step, size);
    // Only the visible steps count. The lists below `first` may still hold what an earlier frame
    // built, so the picture leaves them out.
    for (std::size_t i = first; i < _steps.size(); ++i) _isComplete &= _batchLists[i].lateDraws == 0;
    _pictures.push_back({target, background, first, _steps.size()});
}

void Pipeline::Draw(const Picture& picture) {
    const auto& [target, background, first, end] = picture;
    auto& image = device.textures.TargetOf(target);
    const vec2 size(image.size());
    image.BindAsTarget();
    Gl::Clear({vec2(0), size}, background);
    for (std::size_t i = first; i < end; ++i) {
        const auto* camera = _steps[i].camera;
        // Set for each step, because the cameras of one target can differ in lens: 1080 pixels at
        // a reference height of 720 give 1.5.
        device.builtIns.floats["Unit"] = size.y / (camera ? camera->lens : Lens()).referenceHeight;
        SetLighting(camera);
        device.Draw(_batchLists[i], target, SharedValuesOf(camera));
        RunEffects(_steps[i], target);
        RenderProfile::Get().lateDraws += _batchLists[i].lateDraws;
    }
}

/// Recording what is covered has its rasters ready when it is uncovered: a new scene behind a loading screen needs that
/// in every frame, an old one only often enough to keep them in the cache.
bool Pipeline::RecordsCoveredSteps() const {
    // After growth, frames 0 to 29 record, then 32, 48, 64 and so on.
    constexpr int SettlingFrames = 30, Interval = 16;
    return !painter.exactRasters && (_framesSinceSceneGrew < SettlingFrames || _framesSinceSceneGrew % Interval == 0);
}

void Pipeline::Record(const Step& step, vec2 size) {
    auto view = step.camera ? View::Of(*step.camera, size) : View{.size = size};
    if (step.stage == Stage::AfterCanvases) view.nearPlane = view.farPlane = 0;
    painter.Begin(view);
    if (step.stage == Stage::AfterScene)
        _queue.Draw(painter, *step.camera);
    else
        DrawCanvases(painter, step.camera);
}

void Pipeline::SetLighting(const Camera* camera) {
    static const Atmosphere neutral;
    const auto& atmosphere = camera && !camera->isolated ? Atmosphere::Get() : neutral;
    auto& values = device.builtIns;
    values.colors["AmbientLight"] = atmosphere.ambient;
    values.colors["FogColor"] = atmosphere.fogColor;
    // Fog from 10 to 60 gives {10, 0.02}. The lower limit avoids a division by zero when both ends
    // are equal.
    values.vectors["FogRange"] = {atmosphere.fogStart, 1 / std::max(atmosphere.fogEnd - atmosphere.fogStart, 1e-4f), 0,
                                  0};

    // A mat4 has four columns, so at most the four nearest lights count; the columns left over
    // stay zero, which is black.
    mat4 positions(0), colors(0); // a column for each light
    if (camera)
        for (int i = 0; const auto* light : _queue.NearestLights(*camera, positions.length())) {
            // A range of 5 gives 0.04. The queue collects no lights with a range of zero.
            positions[i] = vec4(light->object().WorldPosition(), 1 / (light->range * light->range));
            colors[i++] = vec4(light->color.r, light->color.g, light->color.b, 0) * light->intensity;
        }
    values.matrices["LightPositions"] = positions;
    values.matrices["LightColors"] = colors;
}

void Pipeline::RunEffects(const Step& step, const std::shared_ptr<RenderTexture>& target) {
    struct Context final : PassContext {
        Pipeline& pipeline;
        const std::shared_ptr<RenderTexture>& target;
        SharedValues shared;
        Context(Pipeline& pipeline, const std::shared_ptr<RenderTexture>& target, SharedValues shared)
            : pipeline(pipeline), target(target), shared(shared) {}
        // Runs at the end of each effect, so the next one can reuse the targets; an effect must
        // not keep a temporary beyond its `Render`.
        ~Context() {
            for (const auto& temporary : pipeline._temporaries) pipeline.device.targets.Release(*temporary);
            pipeline._temporaries.clear();
        }
        const std::shared_ptr<RenderTexture>& picture() const override { return target; }
        std::shared_ptr<RenderTexture> Temporary(int width, int height, bool halfFloat) override {
            return pipeline._temporaries.emplace_back(pipeline.device.targets.Acquire({width, height}, halfFloat));
        }
        void Blit(const std::shared_ptr<const Texture>& source, const std::shared_ptr<RenderTexture>& destination,
                  const Material& material, int pass) override {
            if (!destination) throw ArgumentNullException("destination");
            pipeline.device.Blit(source, destination, material, pass, shared);
        }
    };
    if (!step.camera) return;
    step.camera->object().VisitComponents([&](Component& component) {
        auto* effect = dynamic_cast<PostEffect*>(&component);
        if (!effect || !effect->running() || effect->stage != step.stage) return;
        Context context(*this, target, SharedValuesOf(step.camera));
        CatchAndLog(effect->object().name, [&] { effect->Render(context); });
    });
}

} // namespace Engine
