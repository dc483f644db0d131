// The four passes of a BloomRenderPass.

uniform float _Threshold = 0.8;
uniform float _Softness = 0.25;
uniform float _Strength = 1.0;
uniform float _BlurRadius = 5.0;
uniform vec4 _Filter = vec4(0.8, 0.6, 0.4, 1.25); // threshold, start of the knee, its width, its curvature

vec3 Blur() {
    vec2 reach = TexelSize() * _BlurRadius * 0.2;
    return (MainTexture(uv + reach).rgb + MainTexture(uv - reach).rgb + MainTexture(uv + vec2(reach.x, -reach.y)).rgb +
            MainTexture(uv + vec2(-reach.x, reach.y)).rgb) * 0.25;
}

// Prefilter. It is scaled so that full brightness passes whole, however close to it the threshold is.
#pragma pass
#pragma blend off
vec4 Fragment() {
    vec3 source = MainTexture().rgb;
    float brightness = max(source.r, max(source.g, source.b));
    float knee = clamp(brightness - _Filter.y, 0.0, _Filter.z);
    float excess = max(knee * knee * _Filter.w, brightness - _Filter.x);
    float fullExcess = max(1.0 - _Threshold, _Threshold * _Softness * 0.25 + 0.001);
    return vec4(source * min(excess / fullExcess / max(brightness, 0.001), 1.0), 1.0);
}

// Down.
#pragma pass
#pragma blend off
vec4 Fragment() { return vec4(Blur(), 1.0); }

// Up: mixed with the level below, so that the sum stays within 8 bits.
#pragma pass
vec4 Fragment() { return vec4(Blur(), 1.0) * 0.75; }

// Blend.
#pragma pass
#pragma blend additive
vec4 Fragment() { return vec4(MainTexture().rgb * _Strength, 0.0); }
