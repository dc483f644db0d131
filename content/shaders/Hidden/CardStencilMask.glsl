// A card's blank: its sprite, cut to the window with a border around it, and outlined.
#include "include/CardWindow"

uniform float _Border = 0.14;

vec4 Fragment() {
    const vec4 Ink = vec4(0.114, 0.102, 0.227, 1.0);
    float inside = InsideWindow(0.0);
    vec4 frame = mix(Ink, MainTexture(), Coverage(inside + _Border) * Coverage(-inside - 0.03));
    return FinishCard(frame * Coverage(inside + _Border + 0.04));
}
