// The default shader, cut to a disc with a dark rim.
#include "include/Default"

uniform vec4 _Outline = vec4(0.114, 0.102, 0.227, 1.0);

vec4 Fragment() {
    float inside = 0.5 - length(uv - 0.5), pixel = fwidth(uv.x);
    vec4 picture = mix(_Outline, DefaultColor(), smoothstep(0.0, pixel, inside - 0.025));
    return Finish(picture * smoothstep(0.0, pixel, inside));
}
