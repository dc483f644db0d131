// A flame whose tip dances. Neither lighting nor fog dims it, so that it blooms.

#pragma vertex
void Vertex() {
    float time = Time + origin.x;
    vec2 dance = vec2(sin(time * 7.0) + 0.6 * sin(time * 12.3), sin(time * 9.1) + 0.7 * sin(time * 15.7));
    position += (CameraRight * dance.x + CameraUp * dance.y) * 0.05 * uv.y;
}

#pragma fragment
vec4 Fragment() { return MainTexture() * Premultiply(color); }
