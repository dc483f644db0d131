// A sprite on the water that washes out from its middle and back.

#pragma vertex
void Vertex() {
    position.xz += (position.xz - origin.xz) * vec2(0.008, 0.012) * (0.5 + sin(Time * 1.3 + origin.x));
}

#pragma fragment
vec4 Fragment() { return Finish(MainTexture()); }

#pragma variant 3x3
#pragma variant 3x4
#pragma variant 4x4
