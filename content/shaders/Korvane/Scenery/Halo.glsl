// The glow around a flame, as bright as the point lights are where it stands.
#include "include/SceneLighting"

vec4 Fragment() {
    vec4 glow = MainTexture() * Premultiply(color) * min(Luminance(PointLights(origin)) * 2.4, 1.0);
    return BelowBloom(glow.rgb, glow.a);
}
