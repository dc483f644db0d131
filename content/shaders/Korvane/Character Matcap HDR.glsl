// A fighter in a photo studio: its rim is bright enough for the bloom.
#include "include/Character"

vec4 Fragment() { return Finish(WithRim(CharacterLighting(MainTexture()), 1.15)); }

#pragma variant 3x3 _MatLight=4x4+mipmaps
