#include "engine/ui/ShrinkToFit.h"
#include "engine/ui/Graphic.h"
#include <algorithm>

namespace Engine {

static vec3 ToScale(const Label& label, float scale) {
    constexpr float MinTextSize = 26;
    return {scale, std::clamp(MinTextSize / label.size, scale, 1.f), scale};
}

void ShrinkToFit::LateUpdated() {
    const auto label = object().Get<Label>();
    if (label->wraps) return FitLines(*label);
    const float textWidth = label->PreferredSize(0).x;
    object().scale = ToScale(*label, textWidth > width ? width / textWidth : 1);
}

/// The smaller the text, the more of it fits into a line.
void ShrinkToFit::FitLines(const Label& label) {
    if (label.text == _fittedText) return;
    _fittedText = label.text;
    vec3 scale(1);
    while (scale.x > 0.5f && label.PreferredSize(width / scale.x).y * scale.y > height)
        scale = ToScale(label, scale.x - 0.05f);
    object().scale = scale;
    object().size = vec2(width, height) / vec2(scale);
}

} // namespace Engine
