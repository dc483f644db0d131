#include "engine/ui/Graphic.h"
#include "engine/render/Painter.h"

namespace Engine {

void Graphic::Draw(Painter& painter, const Placement& placement, const std::shared_ptr<const Texture>& texture,
                   const Rect& area, const Color& tint, const Rect& part, const Rect& uvRect) {
    auto look = appearance();
    look.color = tint;
    const float unit = painter.state.unit;
    painter.Draw(texture, &_rasterState, {area.size * unit, unit}, Quad::Of(placement.toWorld, area), look, part,
                 uvRect);
}

void Image::Draw(Painter& painter, const Placement& placement) {
    Draw(painter, placement, sprite, placement.rect(), color, {{0, 0}, {Clamp01(fill), 1}});
}

void RawImage::Draw(Painter& painter, const Placement& placement) {
    Draw(painter, placement, texture, placement.rect(), color, UnitRect, uvRect);
}

// ---- labels

const std::shared_ptr<const Text>& Label::GetText(float width) const {
    const TextStyle style{.size = size,
                          .heavy = heavy,
                          .wrapWidth = wraps ? width : 0,
                          .align = align.x,
                          .top = color.WithAlpha(1),
                          .bottom = bottomColor.value_or(color).WithAlpha(1),
                          .outline = outline,
                          .outlineWidth = outlineWidth,
                          .shadowOffset = shadowOffset};
    if (!_cachedText || !_cachedText->Matches(text, style)) _cachedText = std::make_shared<Text>(text, style);
    return _cachedText;
}

vec2 Label::PreferredSize(float width) const { return GetText(width)->size(); }

void Label::Draw(Painter& painter, const Placement& placement) {
    if (text.empty()) return;
    const bool autoWidth = object().size.x == 0 && object().anchorMin.x == object().anchorMax.x;
    const auto& textTexture = GetText(autoWidth ? 0 : placement.size.x);
    const vec2 textSize = textTexture->size();
    Draw(painter, placement, textTexture, {placement.rect().min + (placement.size - textSize) * align, textSize},
         Color().WithAlpha(color.a));
}

} // namespace Engine
