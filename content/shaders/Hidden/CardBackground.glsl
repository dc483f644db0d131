// The ground in a card's window: the sprite on _Color, darker towards the edge.
#include "include/CardWindow"

uniform vec4 _Color = vec4(1.0);

vec4 Fragment() {
    float inside = InsideWindow(0.0);
    vec4 ground = Over(MainTexture() * 0.45, Premultiply(_Color));
    ground.rgb *= mix(0.7, 1.0, smoothstep(0.0, 0.4, inside));
    return FinishCard(ground * Coverage(inside));
}
