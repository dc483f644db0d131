// The background of a hero's portrait or card has the sign of its colour. The picture before it leaves that out, so that
// nothing covers a sign.

const vec4 PortraitSign = vec4(0.835, 0.835, 0.25, 0.25); // its centre and size in sprites/heroes/card-ground
const vec4 CardSign = vec4(0.16, 0.612, 0.24, 0.137);     // and in sprites/battle/card/ground

float Outside(vec4 sign) {
    float distance = length((uv - sign.xy) / sign.zw) - 0.48; // from the middle of its dark rim
    return smoothstep(0.0, fwidth(distance), distance);
}
