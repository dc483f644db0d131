// For meshes whose material names no shader: lit by a fixed directional light.
#pragma depth write
#pragma cull back
#include "include/Default"

uniform float _Smooth; // 0: flat faces, 1: the mesh's normals

vec4 Fragment() {
    vec3 offset = position - CameraPosition;
    vec3 face = normalize(cross(dFdy(offset), dFdx(offset)));
    float lit = max(dot(normalize(mix(face, normal, _Smooth)), normalize(vec3(0.5, 0.8, -0.35))), 0.0);
    vec4 c = DefaultColor();
    if (c.a <= 0.0) discard;
    return Finish(vec4(c.rgb * (0.62 + 0.38 * lit), c.a));
}
