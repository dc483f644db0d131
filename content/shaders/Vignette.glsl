// A full-screen pass that tints the corners.
#pragma blend off

uniform vec4 _Color = vec4(0.0, 0.0, 0.0, 0.6);

vec4 Fragment() {
    vec4 c = MainTexture();
    return vec4(mix(c.rgb, _Color.rgb * c.a, _Color.a * smoothstep(0.3, 0.75, length(uv - 0.5))), c.a);
}
