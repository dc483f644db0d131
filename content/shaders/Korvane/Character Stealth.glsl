// A hidden fighter: pale and see-through, with bands of light that drift upwards.
#include "include/Character"

uniform float _Stealth; // 0 is solid, 1 all but invisible

vec4 Fragment() {
    vec4 doll = WithRim(CharacterLighting(MainTexture()), 1.0);
    float band = 0.5 + 0.5 * sin(position.y * 9.0 - Time * 3.0);
    doll.rgb = mix(doll.rgb, vec3(0.72, 0.86, 0.95) * doll.a, _Stealth * (0.4 + 0.3 * band));
    return Finish(doll * (1.0 - _Stealth * (1.0 - 0.2 * band)));
}

#pragma variant 3x3 _MatLight=4x4+mipmaps
