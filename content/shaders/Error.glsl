// Stands in for a shader that is missing or does not compile.
vec4 Fragment() { return vec4(1.0, 0.0, 1.0, 1.0); }
