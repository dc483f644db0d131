// Burns the picture away from below, with a glowing edge.
#include "include/Noise"

uniform float _Dissolve; // 0: whole, 1: gone
uniform vec4 _EdgeColor = vec4(1.0, 0.62, 0.15, 1.0);

vec4 Fragment() {
    vec2 at = uv / (TexelSize() * Unit); // in canvas units
    float height = 0.45 * uv.y + 0.4 * Noise(at / 34.0) + 0.15 * Noise(at / 11.0);
    float left = height - mix(-0.1, 1.0, _Dissolve);
    vec4 c = MainTexture();
    c.rgb = mix(_EdgeColor.rgb * c.a, c.rgb, smoothstep(0.03, 0.08, left));
    c.rgb = mix(vec3(c.a), c.rgb, smoothstep(0.0, 0.035, left));
    return Finish(c * smoothstep(0.0, 0.008, left));
}
