// For fighters.
#include "include/Default"

vec4 Fragment() { return Finish(DefaultColor()); }
