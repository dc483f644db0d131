#include "engine/render/Material.h"
#include "engine/render/textures/Sprite.h"

namespace Engine {

static float GetFloat(const Material& material, const char* name, float fallback = 0) {
    const auto* value = material.floats.Get(name);
    return value ? *value : fallback;
}

void MaterialBinding::Draw(Painter& painter, const Material* material, const std::shared_ptr<const Texture>& texture,
                           RasterSize baseSize, const mat4& toScreen, const Rect& area, Tint tint, Rect uvRect) {
    if (!material) return painter.Draw(texture, _mainState, baseSize, toScreen, area, tint, uvRect);
    const auto tintedBy = [&](const char* name) {
        const auto* color = material->colors.Get(name);
        return color ? tint.color * *color : tint.color;
    };
    const auto drawExtra = [&](std::size_t index, const char* name, const Color& color) {
        if (_extraStates.size() <= index) _extraStates.resize(index + 1);
        if (const auto* extra = material->textures.Get(name))
            painter.Draw(*extra, _extraStates[index], baseSize, toScreen, area, {color, tint.overlay, tint.grey},
                         uvRect);
    };

    tint.color = tintedBy("_Color");
    tint.grey = std::max(tint.grey, Clamp01(GetFloat(*material, "_Grayscale")));
    if (const float stealth = Clamp01(GetFloat(*material, "_Stealth")); stealth > 0) {
        tint.color.a *= 1 - 0.6f * stealth;
        tint.overlay = {0.75f, 0.9f, 1, 0.6f * stealth};
    }
    if (const auto* gradient = material->textures.Get("_Gradient"))
        if (const auto* sprite = dynamic_cast<const Sprite*>(gradient->get()); sprite && !sprite->layers.empty())
            tint.overlay = sprite->layers[0].top.WithAlpha(0.5f);
    baseSize.element = int(GetFloat(*material, "_Element", -1));
    uvRect.size.x *= Clamp01(GetFloat(*material, "_Progress", 1)) * Clamp01(GetFloat(*material, "_Range", 1));

    drawExtra(0, "_BackgroundTex", tint.color);
    const auto* main = material->textures.Get("_MainTex");
    Rect mainUvRect = uvRect;
    if (const auto* scaleOffset = material->vectors.Get("_MainTex_ST"))
        mainUvRect = {vec2(scaleOffset->z, scaleOffset->w) + uvRect.min * vec2(*scaleOffset),
                      uvRect.size * vec2(*scaleOffset)};
    painter.Draw(main ? *main : texture, _mainState, baseSize, toScreen, area, tint, mainUvRect);
    drawExtra(1, "_ColorMap", tint.color);
    drawExtra(2, "_LightingMap", tintedBy("_CardLightingColor"));
    drawExtra(3, "_EffectMap", tintedBy("_FxLightingColor"));
}

} // namespace Engine
