// Barrel distortion and a vignette. The corners stay where they are.
#pragma blend off

uniform float _Distortion = 0.6;
uniform float _Distance = 80.0; // the lens's field of view, in degrees
uniform float _AspectCorrectionX = 0.889;
uniform float _Vignette = 1.0;
uniform float _MidPoint = 1.0;
uniform vec4 _VignetteColor = vec4(0.0);

vec4 Fragment() {
    vec2 corner = vec2(_AspectCorrectionX, 0.5), fromCenter = (uv - 0.5) * 2.0 * corner;
    float radius = dot(fromCenter, fromCenter) / dot(corner, corner); // squared; 1 at the corners
    float bulge = _Distortion * tan(radians(_Distance) * 0.5);
    vec4 picture = MainTexture(0.5 + (uv - 0.5) * (1.0 + bulge * radius) / (1.0 + bulge));
    float shade = clamp(_Vignette * smoothstep(0.0, 2.0 * max(_MidPoint, 0.001), radius), 0.0, 1.0);
    return vec4(mix(picture.rgb, _VignetteColor.rgb * picture.a, shade), picture.a);
}
