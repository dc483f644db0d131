// Works in both stages.

// A random number from 0 to 1 for each point.
float Hash(vec2 at) {
    vec3 p = fract(at.xyx * 0.1031);
    p += dot(p, p.yzx + 33.33);
    return fract((p.x + p.y) * p.z);
}

// Value noise from 0 to 1, with about one feature per unit.
float Noise(vec2 at) {
    vec2 cell = floor(at), t = smoothstep(0.0, 1.0, fract(at));
    return mix(mix(Hash(cell), Hash(cell + vec2(1.0, 0.0)), t.x),
               mix(Hash(cell + vec2(0.0, 1.0)), Hash(cell + vec2(1.0, 1.0)), t.x), t.y);
}
