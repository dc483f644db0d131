// A sandy band with soft, uneven edges. u runs across it.

uniform vec4 _Color = vec4(0.945, 0.867, 0.706, 1.0);
uniform vec4 _EdgeColor = vec4(0.8, 0.66, 0.43, 1.0);

vec4 Fragment() {
    float fromMiddle = abs(uv.x * 2.0 - 1.0) + 0.05 * sin(uv.y * 31.0 + uv.x * 4.0) + 0.04 * sin(uv.y * 13.0 - uv.x * 7.0);
    vec4 sand = mix(_Color, _EdgeColor, smoothstep(0.5, 0.8, fromMiddle));
    return Finish(Premultiply(sand) * (1.0 - smoothstep(0.72, 0.9, fromMiddle)));
}
