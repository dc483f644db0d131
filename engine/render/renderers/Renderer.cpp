#include "engine/render/renderers/Renderer.h"
#include "engine/frame/World.h"
#include "engine/scene/Atmosphere.h"
#include "engine/stage/Camera.h"

namespace Engine {

constexpr float CanvasHeight = 1080; // reference height for outline widths in the scene

Material& Renderer::material(std::size_t index) {
    if (index >= materials.size()) materials.resize(index + 1);
    if (index >= _instances.size()) _instances.resize(index + 1);
    auto& material = materials[index];
    if (!material || _instances[index].lock() != material) {
        material = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
        _instances[index] = material;
    }
    return *material;
}

Color Renderer::ambientColor() const { return Atmosphere::Get().ambient.WithAlpha(object().EffectiveAlpha()); }

Color Renderer::FogAt(float distance) {
    const auto& atmosphere = Atmosphere::Get();
    return atmosphere.fogColor.WithAlpha(atmosphere.fogColor.a *
                                         InverseLerp(atmosphere.fogStart, atmosphere.fogEnd, distance));
}

// ---- the scene

struct RenderQueue {
    struct Entry {
        Renderer* renderer;
        float distance;
        std::size_t index; // makes the sort stable
    };
    std::vector<Entry> entries; // reused to avoid allocations
};

void DrawScene(Painter& painter, const Camera& camera) {
    auto& world = World::Get();
    painter.view = View::Of(camera);
    painter.unit = painter.view.size.y / CanvasHeight;
    auto& entries = world.Singleton<RenderQueue>().entries;
    entries.clear();
    world.root().Visit([&](SceneObject& object) {
        if (!object.active()) return false;
        object.VisitComponents([&](Component& component) {
            auto* renderer = component.running() ? dynamic_cast<Renderer*>(&component) : nullptr;
            if (renderer && camera.CanSee(object))
                entries.push_back({renderer, painter.view.Project(object.WorldPosition()).z, entries.size()});
        });
        return true;
    });
    std::ranges::sort(entries, std::less(),
                      [](const auto& each) { return std::tuple(each.renderer->order, -each.distance, each.index); });
    const auto firstAboveGround =
        std::ranges::find_if(entries, [](const auto& each) { return each.renderer->order >= 0; });
    const auto draw = [&](auto from, auto to, auto pass) {
        for (; from != to; ++from)
            CatchAndLog(from->renderer->object().name, [&] { (from->renderer->*pass)(painter); });
    };
    draw(entries.begin(), firstAboveGround, &Renderer::Draw);
    draw(entries.begin(), entries.end(), &Renderer::DrawShadow);
    draw(firstAboveGround, entries.end(), &Renderer::Draw);
}

} // namespace Engine
