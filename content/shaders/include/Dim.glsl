// An ultimate darkens the scenery, but not the fighters and their effects.

uniform float _Dim; // from 0, none, to 1

// Apply it after the fog.
vec4 Dimmed(vec4 scenery) { return vec4(scenery.rgb * mix(vec3(1.0), vec3(0.0, 0.0, 0.22), _Dim), scenery.a); }
