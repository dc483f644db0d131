// Adds its light to what lies behind it.
#pragma blend additive
#include "include/Default"

vec4 Fragment() { return Finish(DefaultColor()); }
