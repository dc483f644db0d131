/*
 * Before drawing, rays through the picture's center and top right corner are met with the plane y
 * = 0, and the water is centered, turned and scaled to suit.
 */
#include "client/map/labyrinth/sea/LabyrinthWaterController.h"
#include "engine/frame/World.h"
#include "engine/render/renderers/Renderer.h"
#include <glm/geometric.hpp>

namespace Korvane::Client {

void LabyrinthWaterController::Enabled() {
    _camera = Camera::Main();
    // Undoes an earlier MoveWater, so that the bounds are measured unrotated and at scale 1.
    _water->scale = vec3(1);
    _water->angles = vec3(0);
    _bounds = _water->Get<Renderer>()->bounds().size;
    _drawingBegins = World::Get().DrawingBegins.Subscribe([this] { MoveWater(); });
}

void LabyrinthWaterController::MoveWater() {
    if (!_camera || _camera != Camera::Main()) return;
    const auto groundPoint = [this](vec2 viewportPoint) {
        return _camera->ViewportRay(viewportPoint).IntersectPlane(vec3(0), {0, 1, 0});
    };
    const auto center = groundPoint({0.5f, 0.5f}), topRight = groundPoint({1, 1});
    if (!center || !topRight) return;
    // A corner 10 away with a padding of 1 gives 21; bounds of 7 then need a scale of 3.
    const float size = 2 * glm::distance(*center, *topRight) + _boundsPadding;
    _water->scale = {size / _bounds.x, 1, size / _bounds.z};
    _water->SetWorldPosition(*center);
    _water->SetWorldRotation(FromAngles({0, ToAngles(_camera->object().WorldRotation()).y, 0}));
}

} // namespace Korvane::Client
