// A slanted band of light that crosses the sprite every two seconds.
#pragma blend additive
varying float offset;

#pragma vertex
void Vertex() { offset = uv.x * 0.6 - uv.y + 1.4 - fract(Time * 0.5) * 4.0; }

#pragma fragment
vec4 Fragment() {
    float bands = 1.0 - smoothstep(0.03, 0.16, abs(offset)) + 0.6 * (1.0 - smoothstep(0.01, 0.04, abs(offset + 0.24)));
    return Finish(MainTexture() * bands);
}
