// A picture that is cut to a card's window.
#include "include/CardWindow"

vec4 Fragment() { return FinishCard(MainTexture() * Coverage(InsideWindow(0.0))); }
