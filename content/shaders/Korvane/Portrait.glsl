// A hero's portrait, for a background with the sign of its colour.
#include "include/ColorSign"

vec4 Fragment() { return Finish(MainTexture() * Outside(PortraitSign)); }
