// Scenery that sways in the wind of a WindController, and whose foot takes the colour of the ground of a BlendBounds.
#include "include/SceneLighting"

uniform mat4 _WindDirection;
uniform float _WindStrength = 0.0;
uniform float _Sway = 0.03;    // sideways, for each unit of height above the ground
uniform float _Swing = 0.0;    // sideways at the lower edge, for what hangs
uniform float _Offset = 0.0;   // of the phase
uniform vec4 _Color = vec4(1.0); // dyes what is white

uniform sampler2D _TerrainTex = clear;
uniform vec4 _UV = vec4(1.0, 1.0, 0.0, 0.0);
uniform vec4 _TerrainScaleOffset = vec4(1.0, 1.0, 0.0, 0.0);

varying vec4 ground;

#pragma vertex
void Vertex() {
    vec3 wind = _WindDirection[2].xyz * _WindStrength;
    float phase = Time * 1.5 - dot(origin, _WindDirection[2].xyz) * 0.4 + _Offset;
    float gust = sin(phase) + 0.4 * sin(phase * 2.3 + 1.0);
    position += wind * gust * (_Sway * max(position.y, 0.0) + _Swing * (1.0 - uv.y));

    vec2 onTerrain = origin.xz / _UV.xy - _UV.zw + 0.5;
    ground = textureLod(_TerrainTex, onTerrain * _TerrainScaleOffset.xy + _TerrainScaleOffset.zw, 0.0);
}

#pragma fragment
vec4 Fragment() {
    vec4 surface = MainTexture();
    float white = smoothstep(0.5, 0.7, min(surface.r, min(surface.g, surface.b)));
    surface.rgb *= mix(vec3(1.0), _Color.rgb, white);
    float foot = 0.85 * ground.a * (1.0 - smoothstep(0.02, 0.16, uv.y));
    surface.rgb = mix(surface.rgb, ground.rgb * surface.a, foot);
    return Dimmed(Finish(DistantLighting(surface)));
}

#pragma variant 4x4 _TerrainTex=4x4+mipmaps
#pragma variant 3x3 _TerrainTex=4x4+mipmaps
