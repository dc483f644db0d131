// Scenery under the scene's lighting and its point lights.
#include "include/SceneLighting"

vec4 Fragment() { return Dimmed(Finish(EnvironmentLighting(MainTexture()))); }
