// A fighter in the light of its scene.
#include "include/Character"

vec4 Fragment() { return Finish(WithRim(CharacterLighting(MainTexture()), 1.0)); }

#pragma variant 3x3 _MatLight=4x4+mipmaps
