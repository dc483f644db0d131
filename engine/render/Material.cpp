#include "engine/render/Material.h"
#include "engine/render/Sprite.h"

namespace Engine {

static float Number(const Material& material, const char* name, float fallback = 0) {
    const auto* value = material.floats.Get(name);
    return value ? *value : fallback;
}

void Coating::Draw(Painter& painter, const Material* material, const std::shared_ptr<const Texture>& image, Seen rest,
                   const mat4& toScreen, const Rect& area, Dye dye, Rect part) {
    if (!material) return painter.Draw(image, _shown, rest, toScreen, area, dye, part);
    const auto colored = [&](const char* name) {
        const auto* color = material->colors.Get(name);
        return color ? dye.tint * *color : dye.tint;
    };
    const auto coat = [&](std::size_t index, const char* texture, const Color& tint) {
        if (_others.size() <= index) _others.resize(index + 1);
        if (const auto* other = material->textures.Get(texture))
            painter.Draw(*other, _others[index], rest, toScreen, area, {tint, dye.cover, dye.grey}, part);
    };

    dye.tint = colored("_Color");
    dye.grey = std::max(dye.grey, Clamp01(Number(*material, "_Grayscale")));
    if (const float stealth = Clamp01(Number(*material, "_Stealth")); stealth > 0) {
        dye.tint.a *= 1 - 0.6f * stealth;
        dye.cover = {0.75f, 0.9f, 1, 0.6f * stealth};
    }
    if (const auto* gradient = material->textures.Get("_Gradient"))
        if (const auto* sprite = dynamic_cast<const Sprite*>(gradient->get()); sprite && !sprite->layers.empty())
            dye.cover = sprite->layers[0].top.WithAlpha(0.5f);
    rest.element = int(Number(*material, "_Element", -1));
    part.size.x *= Clamp01(Number(*material, "_Progress", 1)) * Clamp01(Number(*material, "_Range", 1));

    coat(0, "_BackgroundTex", dye.tint);
    const auto* main = material->textures.Get("_MainTex");
    Rect seen = part;
    if (const auto* place = material->vectors.Get("_MainTex_ST"))
        seen = {vec2(place->z, place->w) + part.min * vec2(*place), part.size * vec2(*place)};
    painter.Draw(main ? *main : image, _shown, rest, toScreen, area, dye, seen);
    coat(1, "_ColorMap", dye.tint);
    coat(2, "_LightingMap", colored("_CardLightingColor"));
    coat(3, "_EffectMap", colored("_FxLightingColor"));
}

} // namespace Engine
