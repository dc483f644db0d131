// For materials that name no shader.
#include "include/Default"

vec4 Fragment() { return Finish(DefaultColor()); }
