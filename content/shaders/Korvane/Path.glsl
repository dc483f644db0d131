// A row of dots along a strip, one for each unit of v. uv2 is the distance from the start: as a fraction of the length,
// and in widths of the strip.
//
// _Range 0 shows nothing. The dots grow from the start and have reached the end at 0.5; from 0.55 to 1 they join.

uniform float _Range = 1.0;
uniform vec4 _Color = vec4(1.0);
uniform vec4 _Outline = vec4(0.114, 0.102, 0.227, 1.0);

vec4 Fragment() {
    float period = fwidth(uv2.y) / max(fwidth(uv.y), 1e-6);     // in widths
    float fromDot = (fract(uv.y) - 0.5) * period;
    float dotAlong = uv2.x - fromDot * fwidth(uv2.x) / max(fwidth(uv2.y), 1e-6);
    float grown = clamp((_Range * 2.0 * 1.15 - dotAlong) / 0.15, 0.0, 1.0);
    float joined = smoothstep(0.55, 1.0, _Range);

    // A dot is a capsule that stretches until it meets its neighbours.
    float radius = mix(min(0.46, period * 0.38) * step(0.6, period), 0.36, joined) * grown;
    float inside = radius - length(vec2(max(abs(fromDot) - joined * period * 0.5, 0.0), uv.x - 0.5));
    float pixel = max(fwidth(uv.x), fwidth(uv2.y));
    vec4 paint = mix(_Outline, vec4(1.0), smoothstep(0.0, pixel, inside - 0.08));
    return Finish(Premultiply(paint * _Color) * smoothstep(0.0, pixel, inside));
}
