#include "client/combat_hud/views/TargetView.h"
#include "engine/render/renderers/SpriteRenderers.h"

namespace Korvane::Client {

void CharacterViewData::AutoSetup(const SceneObject& owner) {
    const auto billboards = owner.GetAllInChildren<Billboard>(true);
    if ((Radius > 0 && Height > 0 && NormalizedSize > 0) || billboards.empty()) return;
    const auto area = [](const Ref<Billboard>& billboard) { return billboard->size.x * billboard->size.y; };
    const vec2 size = std::ranges::max(billboards, {}, area)->size;
    SetValues(size.x / 2, size.y);
    NormalizedSize = 1;
}

} // namespace Korvane::Client
