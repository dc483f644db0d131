// A soft, round shadow on a quad. The vertex colours' alpha is its opacity.

vec4 Fragment() {
    float falloff = 1.0 - smoothstep(0.25, 1.0, length(uv * 2.0 - 1.0));
    return Premultiply(vec4(0.05, 0.05, 0.15, 0.55 * falloff * color.a));
}
