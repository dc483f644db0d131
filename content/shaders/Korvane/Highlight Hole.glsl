// The graphic's colour around a rounded hole with a soft edge and a pulsing rim. Lengths are in canvas units.
uniform vec4 _Size = vec4(1920.0, 1080.0, 0.0, 0.0); // of the graphic
uniform vec4 _Hole = vec4(0.0, 0.0, 300.0, 300.0);   // its centre, from the graphic's, and its size
uniform float _Rim = 1.0;                            // opacity
uniform vec4 _RimColor = vec4(1.0, 0.824, 0.29, 1.0);
uniform float _Radius = 30.0;

vec4 Fragment() {
    float radius = min(_Radius, 0.5 * min(_Hole.z, _Hole.w));
    vec2 corner = abs((uv - 0.5) * _Size.xy - _Hole.xy) - 0.5 * _Hole.zw + radius;
    float outside = length(max(corner, 0.0)) + min(max(corner.x, corner.y), 0.0) - radius;

    float pulse = 0.5 + 0.5 * sin(Time * 4.5);
    float line = 1.0 - smoothstep(2.5 + pulse, 4.0 + pulse, abs(outside - 1.0));
    float glow = 1.0 - clamp(outside / (22.0 + 16.0 * pulse), 0.0, 1.0);
    float rim = _Rim * max(line, step(0.0, outside) * glow * glow * (0.3 + 0.3 * pulse));
    vec4 shade = Premultiply(color) * smoothstep(-8.0, 10.0, outside);
    return _RimColor * rim + shade * (1.0 - rim);
}
