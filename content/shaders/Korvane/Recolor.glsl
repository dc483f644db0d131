// Replaces what is painted red, green and blue by the three gradient maps of a hero colour in a GradientObject. Greys
// and outlines stay.

uniform sampler2D _GradientTexture = white;
uniform float _Element = 0.0; // 1 for red to 5 for yellow; less: as painted

vec4 Fragment() {
    vec4 surface = Unpremultiply(MainTexture());
    float high = max(surface.r, max(surface.g, surface.b)), low = min(surface.r, min(surface.g, surface.b));
    float channel = high == surface.r ? 0.0 : high == surface.g ? 1.0 : 2.0;
    vec3 mapped = texture(_GradientTexture, vec2((high + low) * 0.5, ((_Element - 1.0) * 3.0 + channel + 0.5) / 15.0)).rgb;
    surface.rgb = mix(surface.rgb, mapped, smoothstep(0.15, 0.3, high - low) * step(0.5, _Element));
    return Finish(Premultiply(surface));
}
