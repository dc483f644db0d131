// A card's picture: the pose over a ground in the hero's colour.
uniform sampler2D _ColorMap = clear;    // the ground
uniform sampler2D _EffectMap = clear;   // where the ground glows
uniform sampler2D _LightingMap = clear; // where the environment's light falls
uniform vec4 _FxLightingColor = vec4(1.0);
uniform vec4 _CardLightingColor = vec4(1.0);
varying float glow;

#pragma vertex
void Vertex() { glow = 0.4 + 0.15 * sin(Time * 2.0); }

#pragma fragment
#include "include/ColorSign"

vec4 Fragment() {
    vec4 ground = Over(Premultiply(_FxLightingColor) * texture(_EffectMap, uv).a * glow, texture(_ColorMap, uv));
    vec4 picture = Over(MainTexture() * Outside(CardSign), ground);
    picture.rgb *= mix(vec3(1.0), _CardLightingColor.rgb, texture(_LightingMap, uv).a);
    return Finish(picture);
}

#pragma variant 4x4 _ColorMap=3x3 _EffectMap=3x3+mipmaps _LightingMap=4x4+mipmaps
#pragma variant 4x4 _ColorMap=3x3 _EffectMap=4x4 _LightingMap=4x4
