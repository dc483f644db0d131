// A ring or disc in one colour, with smooth edges. `uv.x` runs from the inner edge to the outer one.
uniform vec4 _Color = vec4(1.0);

vec4 Fragment() {
    float pixelsFromEdge = min(uv.x, 1.0 - uv.x) / fwidth(uv.x);
    return Finish(Premultiply(_Color) * clamp(pixelsFromEdge, 0.0, 1.0));
}
