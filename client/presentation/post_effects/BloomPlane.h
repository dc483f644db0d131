#pragma once
#include "engine/stage/Camera.h"

namespace Engine {
struct Mesh;
}

/// The grid of quads on which a `Bloom` shows its texture.
namespace Korvane::Client::BloomPlane {
using namespace Engine;

/// Fills the unit square, column by column, with at least one quad each way. The second uv set holds each quad's
/// centre.
std::shared_ptr<Mesh> Create(glm::ivec2 quads);
/// Makes the unit square of `plane` fill the camera's view, `offset` beyond its near plane.
void UpdateScale(SceneObject& plane, const Camera& camera, float offset);

} // namespace Korvane::Client::BloomPlane
