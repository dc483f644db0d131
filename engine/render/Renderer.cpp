#include "engine/render/Renderer.h"
#include "engine/frame/World.h"
#include "engine/scene/Atmosphere.h"
#include "engine/stage/Camera.h"

namespace Engine {

constexpr float CanvasHeight = 1080; // of the canvas whose units measure outlines in the scene

Material& Renderer::material(std::size_t index) {
    if (index >= materials.size()) materials.resize(index + 1);
    if (index >= _own.size()) _own.resize(index + 1);
    auto& material = materials[index];
    if (!material || _own[index].lock() != material) {
        material = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
        _own[index] = material;
    }
    return *material;
}

Color Renderer::light() const { return Atmosphere::Get().ambient.WithAlpha(object().SeenAlpha()); }

Color Renderer::Haze(float distance) {
    const auto& air = Atmosphere::Get();
    return air.fogColor.WithAlpha(air.fogColor.a * InverseLerp(air.fogStart, air.fogEnd, distance));
}

// ---- the scene

struct SceneryList {
    struct Entry {
        Renderer* renderer;
        float distance;
        std::size_t number; // keeps equals in order
    };
    std::vector<Entry> seen; // kept for its memory
};

void DrawScene(Painter& painter, const Camera& camera) {
    auto& world = World::Get();
    painter.view = View::Of(camera);
    painter.unit = painter.view.size.y / CanvasHeight;
    auto& seen = world.Part<SceneryList>().seen;
    seen.clear();
    world.root().Visit([&](SceneObject& object) {
        if (!object.active()) return false;
        object.VisitComponents([&](Component& component) {
            auto* renderer = component.running() ? dynamic_cast<Renderer*>(&component) : nullptr;
            if (renderer && camera.Sees(object))
                seen.push_back({renderer, painter.view.Project(object.WorldPosition()).z, seen.size()});
        });
        return true;
    });
    std::ranges::sort(seen, std::less(),
                      [](const auto& each) { return std::tuple(each.renderer->order, -each.distance, each.number); });
    const auto standing = std::ranges::find_if(seen, [](const auto& each) { return each.renderer->order >= 0; });
    for (auto it = seen.begin(); it != standing; ++it) it->renderer->Draw(painter);
    for (const auto& each : seen) each.renderer->DrawShadow(painter);
    for (auto it = standing; it != seen.end(); ++it) it->renderer->Draw(painter);
}

} // namespace Engine
