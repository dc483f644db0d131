// The values that every material may set.

uniform vec4 _Color = vec4(1.0);                     // multiplies
uniform float _Grayscale;                            // desaturation, 0 to 1
uniform float _Stealth;                              // fade to a translucent silhouette, 0 to 1
uniform float _Progress = 1.0;                       // the visible fraction, from the left
uniform float _Range = 1.0;                          // the same
uniform vec4 _MainTex_ST = vec4(1.0, 1.0, 0.0, 0.0); // scale and offset of the main texture

vec4 DefaultTexture() { return MainTexture(uv * _MainTex_ST.xy + _MainTex_ST.zw); }

vec4 DefaultColor(vec4 c) {
    c.rgb = mix(c.rgb, vec3(Luminance(c.rgb)), clamp(_Grayscale, 0.0, 1.0));
    c *= Premultiply(_Color);
    float stealth = 0.6 * clamp(_Stealth, 0.0, 1.0);
    c = mix(c, vec4(0.75, 0.9, 1.0, 1.0) * c.a, stealth) * (1.0 - stealth);
    float shown = clamp(_Progress, 0.0, 1.0) * clamp(_Range, 0.0, 1.0);
    return shown >= 1.0 || max(uv.x, 0.0) < shown ? c : vec4(0.0);
}

vec4 DefaultColor() { return DefaultColor(DefaultTexture()); }
