// For everything that has no material.
vec4 Fragment() { return Finish(MainTexture()); }
