#include "engine/render/renderers/RenderGroup.h"

namespace Engine {

Renderer::Bounds RenderGroup::bounds() const {
    vec3 min = object().WorldPosition(), max = min;
    for (const auto& member : object().GetAllInChildren<Renderer>())
        if (member->running() && member->grouped && !member->AsGroup()) {
            const auto [center, size] = member->bounds();
            min = glm::min(min, center - glm::abs(size) / 2.f), max = glm::max(max, center + glm::abs(size) / 2.f);
        }
    return {(min + max) / 2.f, max - min};
}

bool RenderGroup::ChangesPicture() const {
    return appearance().material || !values.empty() || color != Color() || overlayColor.a > 0;
}

} // namespace Engine
