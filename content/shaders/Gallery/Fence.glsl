// Pickets on two rails, for a flat strip whose v runs along it.

vec4 Fragment() {
    vec2 picket = vec2(abs(fract(uv.y * 18.0) - 0.5), position.y);
    float inside = max(min(0.33 - picket.x, (1.75 - picket.y) * 0.6 - picket.x), 0.17 - abs(abs(picket.y - 0.75) - 0.33));
    float pixel = fwidth(position.x);
    vec3 paint = mix(vec3(0.114, 0.102, 0.227), vec3(0.95, 0.88, 0.72), smoothstep(0.07, 0.07 + pixel, inside));
    return vec4(paint, 1.0) * smoothstep(0.0, pixel, inside);
}
