// Scenery under the scene's lighting alone. It is cheaper than "Lit", for what fills the screen.
#include "include/SceneLighting"

vec4 Fragment() { return Dimmed(Finish(DistantLighting(MainTexture()))); }
