// What all shaders of fighters share. They draw a whole doll, as its RenderGroup composites it.
#include "include/SceneLighting"

uniform float _Element = -1.0; // 1 red, 2 blue, 3 green, 4 purple, 5 yellow; anything less has no rim

// A thin rim in the element's colour, to be drawn behind the doll.
vec4 ElementRim() {
    const vec3 Colors[6] = vec3[6](vec3(0.0), vec3(0.95, 0.36, 0.3), vec3(0.3, 0.68, 0.95), vec3(0.5, 0.88, 0.26),
                                   vec3(0.72, 0.48, 0.95), vec3(0.95, 0.8, 0.25));
    vec2 d = TexelSize() * Unit * 2.2;
    float near = MainTexture(uv + d).a + MainTexture(uv - d).a + MainTexture(uv + vec2(d.x, -d.y)).a +
                 MainTexture(uv + vec2(-d.x, d.y)).a;
    float coverage = smoothstep(0.25, 1.2, near) * step(0.5, _Element) * 0.9;
    return vec4(Colors[int(clamp(_Element, 0.0, 5.0) + 0.5)], 1.0) * coverage;
}

vec4 WithRim(vec4 doll, float brightness) {
    vec4 rim = ElementRim();
    return Over(doll, vec4(rim.rgb * brightness, rim.a));
}
