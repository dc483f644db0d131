// For everything that has no material.
vec4 Fragment() { return Finish(MainTexture()); }

#pragma variant 4x4
#pragma variant 3x3
#pragma variant 4x4+mipmaps
#pragma variant 3x3+mipmaps
#pragma variant 3x4
#pragma variant 4x3
