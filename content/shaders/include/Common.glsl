// Included in every shader. See the README for what a shader may use of it.

uniform mat4 ViewProjection; // of positions relative to the camera
uniform mat4 ObjectToWorld;  // the identity, except for meshes
uniform vec3 CameraPosition;
uniform vec3 CameraRight;
uniform vec3 CameraUp;
uniform vec2 ScreenSize;     // in pixels
uniform float Unit;          // pixels per canvas unit
uniform float Time;          // game time, in seconds
uniform vec4 AmbientLight;
uniform vec4 FogColor;       // its alpha is the density at the far end
uniform vec2 FogRange;       // the start, and 1 / length

varying vec3 position;
varying vec2 uv;
varying vec2 uv2;
varying vec3 normal;
varying vec4 color;

#pragma vertex
layout(location = 0) in vec3 localPosition;
layout(location = 1) in vec2 inUv;
layout(location = 2) in vec2 inUv2;
layout(location = 3) in vec3 inNormal;
layout(location = 4) in vec4 inVertexColor;
layout(location = 5) in vec4 inTint;
layout(location = 6) in vec4 inOverlay;
layout(location = 7) in vec3 inWeights; // of desaturation, ambient light and fog
layout(location = 8) in vec3 inOrigin;
layout(location = 9) in vec4 inUvTransform;
layout(location = 10) in vec4 inUvBounds;

flat out vec3 origin;
flat out vec4 uvTransform;
flat out vec4 uvBounds;
flat out vec4 tint; // of the renderer or graphic, premultiplied
flat out vec4 overlayColor;
flat out vec4 ambientAndGrey;
flat out float fogDensity;
out float fogPosition;

void Vertex();

void main() {
    position = (ObjectToWorld * vec4(localPosition, 1.0)).xyz;
    normal = normalize(mat3(ObjectToWorld) * inNormal + vec3(0.0, 0.0, -1e-9));
    uv = inUv;
    uv2 = inUv2;
    color = inTint * inVertexColor;
    origin = inOrigin;
    Vertex();
    gl_Position = ViewProjection * vec4(position - CameraPosition, 1.0);
    uvTransform = inUvTransform;
    uvBounds = inUvBounds;
    tint = vec4(inTint.rgb, 1.0) * min(inTint.a, 1.0);
    overlayColor = inOverlay;
    ambientAndGrey = vec4(mix(vec3(1.0), AmbientLight.rgb, inWeights.y), inWeights.x);
    fogDensity = FogColor.a * inWeights.z;
    fogPosition = (gl_Position.w - FogRange.x) * FogRange.y;
}

#pragma fragment
uniform sampler2D MainSampler;
flat in vec3 origin;
flat in vec4 uvTransform;
flat in vec4 uvBounds;
flat in vec4 tint;
flat in vec4 overlayColor;
flat in vec4 ambientAndGrey;
flat in float fogDensity;
in float fogPosition;
out vec4 outColor;

vec4 Premultiply(vec4 c) { return vec4(c.rgb * c.a, c.a); }
vec4 Unpremultiply(vec4 c) { return vec4(c.rgb / max(c.a, 1e-4), c.a); }
vec4 Over(vec4 top, vec4 under) { return top + under * (1.0 - top.a); }
float Luminance(vec3 rgb) { return dot(rgb, vec3(0.3, 0.59, 0.11)); }

vec4 MainTexture(vec2 at) {
    return texture(MainSampler, clamp(at * uvTransform.xy + uvTransform.zw, uvBounds.xy, uvBounds.zw));
}
vec4 MainTexture() { return MainTexture(uv); }
vec2 TexelSize() { return 1.0 / (vec2(textureSize(MainSampler, 0)) * uvTransform.xy); }
vec2 ScreenUv() {
    vec4 clip = ViewProjection * vec4(position - CameraPosition, 1.0);
    return clip.xy / clip.w * 0.5 + 0.5;
}

// Applies what the renderer or graphic and the scene's atmosphere ask for.
vec4 Finish(vec4 c) {
    c.rgb = mix(c.rgb, vec3(Luminance(c.rgb)), ambientAndGrey.a) * ambientAndGrey.rgb;
    c *= Premultiply(vec4(color.rgb, min(color.a, 1.0)));
    c.rgb = mix(c.rgb, FogColor.rgb * c.a, clamp(fogPosition, 0.0, 1.0) * fogDensity);
    c.rgb = mix(c.rgb, overlayColor.rgb * c.a, overlayColor.a);
    return c;
}

vec4 Fragment();

void main() { outColor = Fragment(); }
