// A figure in a card's window. It is cut at the sides and below; its head may rise above the card.
#include "include/CardWindow"

vec4 Fragment() { return FinishCard(MainTexture() * Coverage(InsideWindow(100.0))); }
