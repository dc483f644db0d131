// For materials that name no shader and have textures besides the main one.
#include "include/Default"

uniform sampler2D _Gradient = clear;      // maps brightness to a colour: dark at its bottom, bright at its top
uniform sampler2D _BackgroundTex = clear; // below the main texture
uniform sampler2D _ColorMap = clear;      // these three above it
uniform sampler2D _LightingMap = clear;
uniform sampler2D _EffectMap = clear;
uniform vec4 _CardLightingColor = vec4(1.0);
uniform vec4 _FxLightingColor = vec4(1.0);

vec4 Fragment() {
    vec4 c = DefaultTexture();
    vec4 mapped = textureLod(_Gradient, vec2(0.5, Luminance(Unpremultiply(c).rgb)), 0.0);
    c.rgb = c.rgb * (1.0 - mapped.a) + mapped.rgb * c.a;
    float inside = float(uv == clamp(uv, 0.0, 1.0)); // the other textures have no border
    c = Over(c, texture(_BackgroundTex, uv) * inside);
    c = Over(texture(_ColorMap, uv) * inside, c);
    c = Over(texture(_LightingMap, uv) * Premultiply(_CardLightingColor) * inside, c);
    c = Over(texture(_EffectMap, uv) * Premultiply(_FxLightingColor) * inside, c);
    return Finish(DefaultColor(c));
}

#pragma variant 4x4 _Gradient=3x3+mipmaps
#pragma variant 4x4+mipmaps _Gradient=3x3+mipmaps
