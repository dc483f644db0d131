// Scenery under the scene's lighting alone. It is cheaper than "Lit", for what fills the screen.
#include "include/SceneLighting"

vec4 Fragment() { return Finish(DistantLighting(MainTexture())); }
