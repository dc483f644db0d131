// A flat mesh whose vertices come from an AnimationTexture. An AnimationTextureUtility chooses clip and time, or only
// the phase where _Speed lets the shader keep the time.
#include "include/SceneLighting"

uniform sampler2D _AnimationTexture = black;
uniform vec4 _AnimationTextureSection = vec4(0.0, 1.0, 0.0, 0.0); // the first pose, the number of poses
uniform float _AnimationLength = 1.0;
uniform float _AnimationTime = 0.0;
uniform float _Offset = 0.0;
uniform float _Speed = 0.0;

#pragma vertex
vec2 Pose(float index) {
    const float Range = 2.0;
    float row = _AnimationTextureSection.x + mod(index, max(_AnimationTextureSection.y, 1.0));
    return (texelFetch(_AnimationTexture, ivec2(gl_VertexID, int(row + 0.5)), 0).rg * 2.0 - 1.0) * Range;
}

void Vertex() {
    float time = _AnimationTime + _Offset + Time * _Speed;
    float index = _AnimationLength > 0.0 ? fract(time / _AnimationLength) * _AnimationTextureSection.y : 0.0;
    vec2 posed = mix(Pose(floor(index)), Pose(floor(index) + 1.0), fract(index));
    position += mat3(ObjectToWorld) * vec3(posed - localPosition.xy, 0.0);
}

#pragma fragment
vec4 Fragment() { return Dimmed(Finish(DistantLighting(MainTexture()))); }
