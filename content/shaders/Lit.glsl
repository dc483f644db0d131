// The default shader, brightened by point lights.
#include "include/Default"
#include "include/Lights"

vec4 Fragment() {
    vec4 c = DefaultColor();
    vec4 finished = Finish(c);
    return vec4(finished.rgb + c.rgb * color.rgb * color.a * PointLights(position), finished.a);
}
