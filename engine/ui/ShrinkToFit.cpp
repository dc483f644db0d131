#include "engine/ui/ShrinkToFit.h"
#include "engine/ui/Graphic.h"
#include <algorithm>

namespace Engine {

void ShrinkToFit::LateUpdated() {
    constexpr float MinTextSize = 26;
    const auto label = object().Get<Label>();
    const float textWidth = label->PreferredSize(0).x;
    const float scale = textWidth > width ? width / textWidth : 1;
    object().scale = {scale, std::clamp(MinTextSize / label->size, scale, 1.f), scale};
}

} // namespace Engine
