// Scenery with a layer of down on the edges that face the direction of a TextureController.
#include "include/SceneLighting"

uniform vec4 _VecDirection = vec4(0.0, 1.0, 0.0, 0.0);
uniform float _Additive = 0.0; // depth, as a fraction of the sprite
uniform float _Multiply = 0.0; // opacity
uniform vec4 _CoverColor = vec4(1.0);
uniform vec4 _CoverShade = vec4(0.72, 0.66, 0.95, 1.0);

varying vec2 up;

#pragma vertex
void Vertex() { up = vec2(dot(_VecDirection.xyz, CameraRight), dot(_VecDirection.xyz, CameraUp)) * _Additive; }

#pragma fragment
// 0 on the sprite's outlines and soft edge, 1 elsewhere, and gradual in between, so that the lines stay smooth.
float Painted(vec4 surface) {
    return smoothstep(0.9, 1.0, surface.a) * clamp((max(surface.r, surface.g) - 0.13) * 2.2, 0.0, 1.0);
}

float Open(vec2 at) { return 1.0 - MainTexture(at).a * step(at.y, 1.0); }

vec4 Fragment() {
    vec4 surface = MainTexture();
    float scallops = 0.62 + 0.38 * abs(sin(uv.x * 17.0 + origin.x * 3.0));
    vec3 covered = mix(surface.rgb, _CoverShade.rgb * surface.a, Open(uv + up * scallops * 1.2));
    covered = mix(covered, _CoverColor.rgb * surface.a, Open(uv + up * scallops));
    surface.rgb = mix(surface.rgb, covered, _Multiply * Painted(surface));
    return Dimmed(Finish(EnvironmentLighting(surface)));
}
