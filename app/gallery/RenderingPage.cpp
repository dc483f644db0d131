#include "app/gallery/RenderingPage.h"
#include "engine/frame/World.h"

namespace Korvane {

using namespace Engine;

void RenderingPage::Created() {
    const vec2 size = _monitor->object().size;
    _monitor->texture = _camera->target = std::make_shared<RenderTexture>(size.x, size.y);
}

void RenderingPage::Updated() { _card->values.floats["_Dissolve"] = 0.5 - 0.5 * std::cos(World::Get().time * 1.3); }

} // namespace Korvane
