// For materials that name no shader.
#include "include/Default"

vec4 Fragment() { return Finish(DefaultColor()); }

#pragma variant 4x4
#pragma variant 3x3
#pragma variant 4x4+mipmaps
