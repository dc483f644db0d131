#include "engine/ui/Graphic.h"

namespace Engine {

void Graphic::Draw(Painter& painter, const Placement& at, const std::shared_ptr<const Texture>& image, const Rect& area,
                   const Color& tint, const Rect& part) {
    const Seen rest{area.size * painter.unit, painter.unit};
    _coating.Draw(painter, material.get(), image, rest, painter.view.toScreen * at.toWorld, area,
                  {.tint = tint, .grey = grey}, part);
}

void Image::Draw(Painter& painter, const Placement& at) {
    Draw(painter, at, sprite, at.rect(), color, {{0, 0}, {Clamp01(fill), 1}});
}

void RawImage::Draw(Painter& painter, const Placement& at) { Draw(painter, at, texture, at.rect(), color); }

// ---- labels

const std::shared_ptr<const Text>& Label::Shown(float width) const {
    const TextStyle style{.size = size,
                          .heavy = heavy,
                          .wrap = wraps ? width : 0,
                          .align = align.x,
                          .top = color.WithAlpha(1),
                          .bottom = bottom.value_or(color).WithAlpha(1),
                          .outline = outline,
                          .line = line,
                          .drop = drop};
    if (!_shown || !_shown->Is(text, style)) _shown = std::make_shared<Text>(text, style);
    return _shown;
}

vec2 Label::PreferredSize(float width) const { return Shown(width)->size(); }

void Label::Draw(Painter& painter, const Placement& at) {
    if (text.empty()) return;
    const bool open = object().size.x == 0 && object().anchorMin.x == object().anchorMax.x;
    const auto& shown = Shown(open ? 0 : at.size.x);
    const vec2 own = shown->size();
    Draw(painter, at, shown, {at.rect().min + (at.size - own) * align, own}, Color().WithAlpha(color.a));
}

} // namespace Engine
