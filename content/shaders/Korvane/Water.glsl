// Open sea: deeper towards the top of the picture, with wave strokes that swell, drift and fade. The strokes lie on a
// grid in world space, one to a cell, so they keep their places while the plane follows the camera.
#pragma blend off

uniform vec4 _NearColor = vec4(0.17, 0.58, 0.89, 1.0);
uniform vec4 _FarColor = vec4(0.13, 0.36, 0.78, 1.0);
uniform vec4 _WaveColor = vec4(0.85, 0.96, 1.0, 0.42);
uniform vec4 _Cell = vec4(46.0, 24.0, 0.0, 0.0);

// The signed distance from a horizontal line with round ends.
float Stroke(vec2 point, float halfLength) {
    return length(vec2(max(abs(point.x) - halfLength, 0.0), point.y * 0.77)) - 0.45;
}

vec4 Fragment() {
    vec2 grid = position.xz / _Cell.xy;
    float row = floor(grid.y);
    grid.x += row * 0.382;
    vec2 cell = vec2(floor(grid.x), row);
    vec2 seed = fract(cell * vec2(0.1031, 0.1733) + cell.yx * vec2(0.617, 0.431));
    seed = fract(seed * seed.yx * 41.0 + seed * 7.3);

    float age = fract(Time * 0.13 + seed.x + seed.y * 3.0);
    float swell = 4.0 * age * (1.0 - age);
    vec2 point = (grid - cell - 0.5 - (seed - 0.5) * vec2(0.36, 0.6)) * _Cell.xy - vec2(age * 7.0 - 3.5, 0.0);
    float pixelsPerUnit = 1.0 / fwidth(position.x);
    float upper = clamp(0.5 - Stroke(point, 5.0 * swell) * pixelsPerUnit, 0.0, 1.0);
    float lower = clamp(0.5 - Stroke(point - vec2(4.0, -2.3), 3.0 * swell) * pixelsPerUnit, 0.0, 1.0);

    vec3 water = mix(_NearColor.rgb, _FarColor.rgb, gl_FragCoord.y / ScreenSize.y);
    return Finish(vec4(mix(water, _WaveColor.rgb, (upper + lower * 0.6) * swell * _WaveColor.a), 1.0));
}
