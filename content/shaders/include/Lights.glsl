// The four point lights nearest to the camera, one to a column. Works in both stages.

uniform mat4 LightPositions; // w is 1 / range squared
uniform mat4 LightColors;    // multiplied by the intensity

// Their summed colour at a world position.
vec3 PointLights(vec3 at) {
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 4; ++i) {
        vec3 offset = LightPositions[i].xyz - at;
        float falloff = max(1.0 - dot(offset, offset) * LightPositions[i].w, 0.0);
        sum += LightColors[i].rgb * (falloff * falloff);
    }
    return sum;
}
