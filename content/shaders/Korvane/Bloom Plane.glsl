// The quads of a Bloom. Each takes the light of the texels below it and grows into a soft disc; dark ones vanish.
#pragma blend additive
#pragma depth off

uniform sampler2D _BloomTexture = clear;
uniform vec4 _NumberOfQuads = vec4(1.0);
uniform float _Spread = 7.0; // a disc's diameter, in quads
uniform float _Strength = 0.09;

varying vec3 light;
varying vec2 fromCenter;

#pragma vertex
void Vertex() {
    vec2 quad = 1.0 / max(_NumberOfQuads.xy, 1.0);
    light = vec3(0.0);
    for (int i = 0; i < 4; ++i)
        light += textureLod(_BloomTexture, uv2 + quad * (vec2(i % 2, i / 2) - 0.5) * 0.5, 0.0).rgb * 0.25;
    fromCenter = (uv - uv2) / quad * 2.0;
    float size = _Spread * step(0.05, light.r + light.g + light.b);
    position += mat3(ObjectToWorld) * vec3((uv - uv2) * (size - 1.0), 0.0);
}

#pragma fragment
vec4 Fragment() {
    float falloff = max(1.0 - dot(fromCenter, fromCenter), 0.0);
    return vec4(light * falloff * falloff * _Strength, 0.0);
}
