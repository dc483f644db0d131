// The values of a SetInstancedCardProperties. The card's window spans from one marker to the other, facing the camera.

uniform vec4 _MarkerLeft = vec4(-1000.0, -1000.0, 0.0, 0.0);
uniform vec4 _MarkerRight = vec4(1000.0, 1000.0, 0.0, 0.0);
uniform float _Brightness = 1.0;
uniform float _Grayscale = 0.0;

vec2 InView(vec3 offset) { return vec2(dot(offset, CameraRight), dot(offset, CameraUp)); }

// The distance from the window's edge, in world units; negative outside. `headroom` raises the upper edge.
float InsideWindow(float headroom) {
    const float Radius = 0.16;
    vec2 beyond = max(InView(_MarkerLeft.xyz - position), InView(position - _MarkerRight.xyz) - vec2(0.0, headroom)) + Radius;
    return Radius - length(max(beyond, 0.0)) - min(max(beyond.x, beyond.y), 0.0);
}

float Coverage(float inside) { return clamp(inside / max(fwidth(inside), 0.0001) + 0.5, 0.0, 1.0); }

vec4 FinishCard(vec4 surface) {
    return Finish(vec4(mix(surface.rgb, vec3(Luminance(surface.rgb)), _Grayscale) * _Brightness, surface.a));
}
