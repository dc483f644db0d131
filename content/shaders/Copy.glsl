// Replaces the target with the main texture.
#pragma blend off
#pragma depth off

vec4 Fragment() { return MainTexture(); }
