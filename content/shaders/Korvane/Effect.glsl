// For the effects of abilities. With all values at their defaults it draws the picture as it is.
#include "include/Noise"

uniform sampler2D _Gradient = clear;               // colours a grey picture; its dark outline stays
uniform vec4 _Color = vec4(1.0);                   // multiplies
uniform float _Fade;                               // dissolves it, from 0 to 1
uniform float _Timing;                             // the fraction that is still to appear
uniform vec4 _Wipe = vec4(0.0, 1.0, 0.0, 0.0);     // the direction in which it appears
uniform float _Rows;                               // if set, it appears row by row, each from the left
uniform float _Shift;                              // scrolls it, in pictures
uniform vec4 _Scroll = vec4(0.0, -1.0, 0.0, 0.0);  // the direction in which it scrolls
uniform vec4 _Ripple;                              // sways it sideways: amplitude, frequency, phase
uniform float _Vignette;                           // 1: it fades out towards its edge

float Appeared() {
    float along = dot(uv - 0.5, _Wipe.xy) + 0.5;
    if (_Rows > 0.0) along = (floor(along * _Rows) + uv.x) / _Rows;
    return _Timing <= 0.0 ? 1.0 : step(max(along, 0.001), 1.0 - _Timing);
}

vec4 Fragment() {
    vec2 at = uv + vec2(_Ripple.x * uv.y * sin(uv.y * _Ripple.y + _Ripple.z), 0.0);
    if (_Shift != 0.0) at = fract(at - _Scroll.xy * _Shift);
    vec4 picture = MainTexture(at);

    float brightness = Luminance(Unpremultiply(picture).rgb);
    vec4 mapped = textureLod(_Gradient, vec2(0.5, 0.05 + 0.9 * smoothstep(0.72, 1.0, brightness)), 0.0);
    vec3 lit = mix(mapped.rgb, vec3(1.0), 0.55 * smoothstep(0.97, 1.0, brightness));
    picture.rgb = mix(picture.rgb, lit * picture.a, mapped.a * smoothstep(0.15, 0.6, brightness));

    float solid = smoothstep(_Fade * 1.6 - 0.6, _Fade * 1.6, Noise(uv * 7.0) * 0.98 + 0.01);
    float vignette = 1.0 - _Vignette * smoothstep(0.15, 0.5, length(uv - 0.5));
    return Finish(picture * Premultiply(_Color) * solid * vignette * Appeared());
}

#pragma variant 4x4
#pragma variant 3x3
#pragma variant 3x3+mipmaps
#pragma variant 4x4 _Gradient=3x3+mipmaps
#pragma variant 3x3 _Gradient=3x3+mipmaps
#pragma variant 3x3+mipmaps _Gradient=3x3+mipmaps
