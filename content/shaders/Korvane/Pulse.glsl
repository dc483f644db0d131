// Fades between the sprite and a brighter version of it, about once a second.
uniform vec4 _Glow = vec4(0.75, 1.0, 0.4, 1.0);

vec4 Fragment() {
    vec4 c = MainTexture();
    float body = smoothstep(0.15, 0.4, Luminance(c.rgb)); // leaves dark outlines alone
    c.rgb = mix(c.rgb, _Glow.rgb * c.a, body * (0.7 + 0.3 * sin(Time * 6.0)));
    return Finish(c);
}
