// The light that a SceneLighting component sets. The defaults are neutral.
#include "include/Dim"
#include "include/Lights"

uniform sampler2D _MatLight = white;
uniform vec4 _GlobalTint = vec4(1.0);
uniform float _LightStrength = 0.0;
uniform float _MatcapStrength = 0.0;
uniform vec4 _EnvGlobalTint = vec4(1.0);
uniform float _EnvLightStrength = 1.0;
uniform float _GIStrength = 1.0;

// Lit surfaces stay below the bloom's threshold, so that only what gives light glows: flames, spells, flashes.
vec4 BelowBloom(vec3 lit, float alpha) { return vec4(min(lit, vec3(alpha)) * 0.96, alpha); }

// For a doll that is drawn as one picture. Its normals are those of a cushion: they point outwards along its edge.
vec4 CharacterLighting(vec4 surface) {
    vec2 rim = TexelSize() * Unit * 7.5;
    vec2 toLight = vec2(MainTexture(uv - rim).a - MainTexture(uv + rim).a,
                        MainTexture(uv + vec2(rim.x, -rim.y)).a - MainTexture(uv + vec2(-rim.x, rim.y)).a);
    vec2 outwards = vec2(toLight.x - toLight.y, toLight.x + toLight.y) * 0.5 + (uv - 0.5) * 0.7;
    outwards /= max(length(outwards), 1.0);
    vec3 matcap = texture(_MatLight, 0.5 + outwards * 0.46).rgb * 2.0;
    vec3 light = _GlobalTint.rgb * mix(vec3(1.0), min(matcap, 1.0), _MatcapStrength) + PointLights(position) * 0.5;
    float lit = smoothstep(0.15, 0.42, Luminance(surface.rgb)); // gradual, so that the outline keeps its soft edge
    vec3 highlight = max(matcap - 1.0, 0.0) * _LightStrength * lit * pow(surface.a, 8.0);
    return BelowBloom(surface.rgb * light + highlight, surface.a);
}

// For what is too far away for point lights.
vec4 DistantLighting(vec4 surface) { return BelowBloom(surface.rgb * _EnvGlobalTint.rgb * _GIStrength, surface.a); }

vec4 EnvironmentLighting(vec4 surface) {
    vec3 light = _EnvGlobalTint.rgb * _GIStrength + PointLights(position) * _EnvLightStrength;
    return BelowBloom(surface.rgb * light, surface.a);
}
