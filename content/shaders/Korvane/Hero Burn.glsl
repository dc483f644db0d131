// A hero's portrait on its background. _Burn is the share that is grey, from the top down; a glowing edge separates it
// from the colour.
#include "include/ColorSign"
#include "include/Noise"
uniform sampler2D _BackgroundTex = clear;
uniform float _Burn = 0.0;

const vec3 EdgeColor = vec3(1.0, 0.78, 0.3);

vec4 Fragment() {
    vec4 background = texture(_BackgroundTex, uv);
    vec4 picture = Over(MainTexture() * background.a * Outside(PortraitSign), background);

    // Positive on the coloured side. The edge lies outside the picture at 0 and 1.
    float flicker = Noise(vec2(uv.x * 7.0, uv.y * 4.0 - Time * 1.5)) - 0.5;
    float side = 1.0 - uv.y + 0.12 * flicker - mix(-0.2, 1.2, 0.5 * _Burn * (1.0 + _Burn));
    vec3 grey = Luminance(picture.rgb) * vec3(0.72, 0.72, 0.86);
    float glow = smoothstep(0.13, 0.0, abs(side));

    vec3 rgb = mix(grey, picture.rgb, smoothstep(-0.01, 0.01, side));
    rgb += (EdgeColor * glow * glow + pow(glow, 24.0)) * picture.a;
    return Finish(vec4(min(rgb, picture.a), picture.a));
}

#pragma variant 4x4
#pragma variant 4x4 _BackgroundTex=3x3
