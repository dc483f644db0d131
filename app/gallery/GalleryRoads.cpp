#include "app/gallery/GalleryRoads.h"
#include "client/presentation/spline/MeshGenerator.h"
#include "engine/frame/World.h"
#include "engine/render/renderers/Mesh.h"

namespace Korvane {

void GalleryRoads::Started() {
    constexpr int Panels = 12;
    constexpr float Height = 1.8f;
    _fence->mesh = Client::Splines::MeshGenerator::CreateGenericMesh(_fenceLine, *_fencePanel, Panels, 0, Height);
    Start(Edit());
    Start(Reveal());
}

Routine GalleryRoads::Edit() {
    auto& spline = _edited->Spline;
    const vec3 middle = (spline.GetPoint(0, true).Position + spline.GetPoint(1, true).Position) / 2.f,
               aside(0, 0, 2.5f);
    for (;;) {
        co_await Seconds{0.8};
        spline.InsertPoint(0, middle + aside);
        co_await Seconds{0.8};
        for (float t = 0; t < 1; t += World::Get().deltaTime) {
            spline.MovePoint(1, Lerp(middle + aside, middle - aside, t));
            co_await NextFrame();
        }
        co_await Seconds{0.8};
        spline.DeletePoint(0);
    }
}

Routine GalleryRoads::Reveal() {
    constexpr float Step = 1 / 64.f;
    for (;;) {
        co_await _revealed->TransitionToAvailablePath(Step);
        co_await _revealed->TransitionToCompletedPath(Step);
    }
}

} // namespace Korvane
