// Sparkles on water, dense in the direction of the sun of a SunShader.
#pragma blend additive
#include "include/Dim"
#include "include/Noise"

uniform vec4 _Sun = vec4(0.0, 10.0, 100.0, 0.0);

vec4 Fragment() {
    vec3 ray = position - CameraPosition, toSun = _Sun.xyz - CameraPosition;
    vec2 slope = ray.xy / ray.z;
    float aside = slope.x - toSun.x / toSun.z;
    float sunlit = 1.0 / (1.0 + aside * aside * 45.0);

    vec2 grid = slope * vec2(34.0, 130.0);
    grid.x += floor(grid.y) * 0.37;
    float chance = Hash(floor(grid));
    float twinkle = max(sin(Time * (2.0 + chance * 2.5) + chance * 90.0), 0.0) * step(fract(chance * 17.0), 0.1 + sunlit * 0.9);
    vec2 inCell = abs(fract(grid) - 0.5) * 2.0;
    float sparkle = smoothstep(0.0, 0.3, twinkle - inCell.x - inCell.y * inCell.y);
    float withinShores = smoothstep(0.0, 0.04, uv.y) * smoothstep(1.0, 0.85, uv.y);
    return vec4(vec3(1.0, 0.98, 0.85) * (sparkle + sunlit * 0.14) * withinShores * (1.0 - _Dim), 0.0);
}
