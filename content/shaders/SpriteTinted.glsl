// Sprite, for a large quad that is at most tinted.
vec4 Fragment() { return MainTexture() * tint; }

#pragma variant 4x4
#pragma variant 3x3
#pragma variant 4x4+mipmaps
#pragma variant 3x3+mipmaps
#pragma variant 3x4+mipmaps
#pragma variant 4x3+mipmaps
