/*
 * Makes the two child objects that show a spline's meshes, and animates the path by stepping a
 * shader value frame by frame.
 */
#include "client/presentation/spline/SplineCreator.h"
#include "engine/render/renderers/Mesh.h"

namespace Korvane::Client {

void SplineCreator::CreateSpline(SceneObject& start, SceneObject& end) {
    CreateChildren();
    Spline.CreateSpline(*this, start, end);
}

void SplineCreator::CreateChildren() {
    for (const auto& [child, name] : {std::pair(&Road, "Road"), {&Path, "Path"}}) {
        if (*child) continue;
        *child = SceneObject::Make(name, object());
        (*child)->Add<MeshRenderer>();
    }
}

Routine SplineCreator::Transition(float from, float to, float speed) {
    co_await Seconds{1};
    const auto renderer = Path->Get<MeshRenderer>();
    // A speed of 0.25 from 0 to 0.5 writes 0, 0.25 and 0.5 in three frames. The speed must be
    // above 0, or the loop never ends.
    for (float value = from; value <= to; value += speed) {
        for (std::size_t i = 0; i < renderer->materials.size(); ++i) renderer->material(i).floats["_Range"] = value;
        co_await NextFrame();
    }
}

} // namespace Korvane::Client
