// SpriteUnscaled, for a texture of one colour, which is part of the tint.
vec4 Fragment() { return tint; }

#pragma variant 4x4
